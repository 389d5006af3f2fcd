#pragma once

#include <functional>
#include <string_view>

namespace rt {

// Calls `listener` with every name that a domain is asked to make and doesn't know, so that a site's art can be
// checked. An empty listener ends that.
void onLackedName(std::function<void(std::string_view)> listener);

} // namespace rt
