#pragma once

#include <curl/curl.h>
#include <functional>

namespace rt {

// A transfer of libcurl's on the program's loop, for which nothing ever waits. Deleting it breaks the transfer off.
class Transfer {
public:
    // `ended` is called outside of libcurl's own callbacks, so it may delete this transfer and begin others.
    explicit Transfer(std::function<void(CURLcode)> ended);
    ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    template <class T> void set(CURLoption option, T value) { curl_easy_setopt(handle_, option, value); }
    template <class T> T info(CURLINFO what) const
    {
        T value{};
        curl_easy_getinfo(handle_, what, &value);
        return value;
    }
    void addHeader(const char* line);
    void start();

private:
    friend class Transfers;

    CURL* handle_;
    curl_slist* headers_ = nullptr;
    std::function<void(CURLcode)> ended_;
};

} // namespace rt
