/*
 * Collects the words of a file, split at whitespace, each once; a file that can't be opened gives
 * an empty set.
 */
#pragma once

#include <fstream>
#include <iterator>
#include <set>
#include <string>

inline std::set<std::string> wordsOf(const char* file)
{
    std::ifstream in(file);
    return {std::istream_iterator<std::string>(in), {}};
}
