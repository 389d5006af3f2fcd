# Sourced by run and test: installs what is missing, and configures the build. Root rights are asked for only then.
build=build/${PRESET:-dev}

packages=(
    g++ cmake ninja-build ccache mold pkg-config clang-format clang-tidy
    libsdl2-dev libavformat-dev libavcodec-dev libswscale-dev libswresample-dev
    libcairo2-dev libpango1.0-dev libfontconfig-dev libpng-dev libjpeg-dev zlib1g-dev
    libcurl4-openssl-dev libpugixml-dev nlohmann-json3-dev libsecret-1-dev
    ca-certificates fonts-wqy-microhei fonts-dejavu-core
    libgtest-dev libgmock-dev libbenchmark-dev libssl-dev
)

missing=()
for package in "${packages[@]}"; do
    dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
done
if ! command -v apt-get >/dev/null; then
    [ -f $build/build.ninja ] || echo "Without apt-get, install the counterparts of these packages: ${packages[*]}"
elif [ ${#missing[@]} -gt 0 ]; then
    echo "Installing ${missing[*]}"
    root=()
    [ "$(id -u)" = 0 ] || root=(sudo)
    install="apt-get install -o DPkg::Lock::Timeout=300 --no-install-recommends ${missing[*]}"
    "${root[@]}" sh -c "apt-get update -qq; DEBIAN_FRONTEND=noninteractive $install -qq -y >/dev/null" ||
        echo "This failed, and the build goes on without. Root can run: $install"
fi

# The cache serves every checkout on the machine, precompiled headers too.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_INODECACHE=1
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
# For the sanitize preset: the site's generator and the road meet the same false leaks as the tests.
export LSAN_OPTIONS=suppressions=$PWD/tests/leaks.txt:print_suppressions=0
# The sample world and the tests' servers are on this machine, where no proxy reaches them.
export no_proxy=127.0.0.1,localhost,${no_proxy:-${NO_PROXY:-}}
# A compiler takes up to 0.8 GB of memory, so no more start than there are gigabytes: nproc obeys this limit, but not 0.
gigabytes=$(awk '/^MemTotal/ { all = int($2 / 2^20); print all ? all : 1 }' /proc/meminfo)
jobs=${JOBS:-$(OMP_THREAD_LIMIT=$gigabytes nproc)}
# A copied or moved checkout has brought the build of its old folder, which would compile the sources there.
[ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' $build/CMakeCache.txt 2>/dev/null)" -ef . ] ||
    rm -f $build/build.ninja
[ -f $build/build.ninja ] || cmake --fresh --preset "${PRESET:-dev}" >/dev/null
