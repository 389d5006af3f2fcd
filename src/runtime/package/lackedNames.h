#pragma once

#include <functional>
#include <string_view>

namespace rt {

// For checking a site's art: hears every name that a domain is asked to make and doesn't know. An empty one ends that.
void onLackedName(std::function<void(std::string_view)> listener);

} // namespace rt
