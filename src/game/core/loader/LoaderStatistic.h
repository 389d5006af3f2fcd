#pragma once

#include "runtime/base/WeakMap.h"

#include <string>

namespace rt {
class HttpRequest;
}

// Times and sizes of web requests, for as long as the requests live.
struct LoaderStatistic {
    struct Row {
        std::string path;
        double startTime = 0; // milliseconds since 1970
        double completeTime = 0;
        double bytesLoaded = 0;
        double bytesTotal = 0;
    };

    static void add(const std::string& path, rt::HttpRequest& request);
    static rt::WeakMap<Row>& rows();
    // Returns the total size of all requests that have completed.
    static double totalBytes();
};
