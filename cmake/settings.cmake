if(NOT CMAKE_BUILD_TYPE)
  set(CMAKE_BUILD_TYPE RelWithDebInfo)
endif()
# Line numbers are enough for a call stack, and link much faster than full debug information.
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1")

# Newer compilers report faults that aren't there, and each version reports others. So warnings are on only with GCC 12,
# which CI has. It takes the inside of every std::variant for uninitialised.
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION MATCHES "^12[.]")
  add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-maybe-uninitialized)
else()
  add_compile_options(-w)
endif()

# The compiler's cache serves every checkout, so no message of a test may contain this one's folder.
add_compile_options(-fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)

# Calls inside a shared library go straight to their function.
add_compile_options(-fno-semantic-interposition)
add_link_options(-Wl,-Bsymbolic-functions)

option(QUICK "Leave all but the runtime unoptimised: for working on the game")

# The standard library is read once for all files of a target. Our own headers aren't: they change.
set(standard_headers <algorithm> <array> <cmath> <deque> <functional> <map> <memory> <optional> <set> <span> <string>
  <unordered_map> <variant> <vector>)

option(SANITIZE "Build with the address and undefined-behaviour sanitizers, and with the standard library's checks")
if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -O1)
  add_compile_definitions(_GLIBCXX_ASSERTIONS)
  add_link_options(-fsanitize=address,undefined)
else()
  # A function that nobody defines is an error of the library that calls it. clang leaves its sanitizers' undefined.
  add_link_options(-Wl,-z,defs)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# The files of each folder are compiled as one, which reads their headers and makes their templates once. So private
# names differ within a folder. The lint preset takes each file by itself.
option(SINGLE_FILES "Compile each file by itself")
function(by_folder units)
  if(SINGLE_FILES)
    list(TRANSFORM ARGN PREPEND src/)
    set(${units} ${ARGN} PARENT_SCOPE)
    return()
  endif()
  foreach(source ${ARGN})
    get_filename_component(folder ${source} DIRECTORY)
    string(REPLACE / - unit ${folder})
    list(APPEND names ${unit})
    string(APPEND ${unit} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES names)
  foreach(unit ${names})
    file(CONFIGURE OUTPUT units/${unit}.cpp CONTENT "${${unit}}")
  endforeach()
  list(TRANSFORM names REPLACE "(.+)" "${CMAKE_BINARY_DIR}/units/\\1.cpp")
  set(${units} ${names} PARENT_SCOPE)
endfunction()
