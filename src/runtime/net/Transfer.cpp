/*
 * Runs libcurl's transfers from the program's event loop. libcurl tells through two callbacks
 * which sockets and which delay it waits for; when one of these is due, the loop calls act(),
 * which lets libcurl work on and then hands the result of a finished transfer to its owner. All
 * transfers share one multi handle, which is made with the first of them and never destroyed.
 */
#include "runtime/net/Transfer.h"

#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <poll.h>

namespace rt {

class Transfers {
public:
    static Transfers& all()
    {
        static auto& transfers = *new Transfers;
        return transfers;
    }

    CURLM* handle() const { return handle_; }

private:
    Transfers()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        handle_ = curl_multi_init();
        curl_multi_setopt(handle_, CURLMOPT_SOCKETFUNCTION, watch);
        curl_multi_setopt(handle_, CURLMOPT_TIMERFUNCTION, wait);
    }

    static int watch(CURL*, curl_socket_t socket, int what, void*, void*)
    {
        // When libcurl is done with a socket it passes CURL_POLL_REMOVE, which has neither bit, so
        // events becomes 0.
        const int events = (what & CURL_POLL_IN ? POLLIN : 0) | (what & CURL_POLL_OUT ? POLLOUT : 0);
        loop::watch(socket, static_cast<short>(events), [socket](short ready) {
            all().act(socket, (ready & (POLLIN | POLLHUP) ? CURL_CSELECT_IN : 0)
                                  | (ready & POLLOUT ? CURL_CSELECT_OUT : 0)
                                  | (ready & POLLERR ? CURL_CSELECT_ERR : 0));
        });
        return 0;
    }

    static int wait(CURLM*, long milliseconds, void*)
    {
        // libcurl has a single timer, so a new delay replaces the old one and -1 only cancels it.
        // A delay of 0 goes through the loop too, because libcurl must not be called again from
        // inside its own callback.
        cancel(std::exchange(all().timer_, 0));
        if (milliseconds >= 0) all().timer_ = after(milliseconds, [] { all().act(CURL_SOCKET_TIMEOUT, 0); });
        return 0;
    }

    void act(curl_socket_t socket, int events)
    {
        int count;
        curl_multi_socket_action(handle_, socket, events, &count);
        while (const CURLMsg* message = curl_multi_info_read(handle_, &count)) {
            Transfer* transfer;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            // These are copies: the call may end the transfer, and with it the message.
            const auto ended = transfer->ended_;
            const CURLcode result = message->data.result;
            guarded([&] { ended(result); });
        }
    }

    CURLM* handle_;
    TimerId timer_ = 0;
};

Transfer::Transfer(std::function<void(CURLcode)> ended) : ended_(std::move(ended))
{
    Transfers::all(); // starts libcurl
    handle_ = curl_easy_init();
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_NOSIGNAL, 1L);
    // A transfer that ends during its name look-up doesn't wait for it.
    set(CURLOPT_QUICK_EXIT, 1L);
}

Transfer::~Transfer()
{
    // The order matters: libcurl wants a handle out of the multi handle before its clean-up, and
    // it uses the header list without copying it, so the list goes last.
    curl_multi_remove_handle(Transfers::all().handle(), handle_);
    curl_easy_cleanup(handle_);
    curl_slist_free_all(headers_);
}

void Transfer::addHeader(const char* line)
{
    headers_ = curl_slist_append(headers_, line);
    set(CURLOPT_HTTPHEADER, headers_);
}

void Transfer::start()
{
    // This only queues the transfer and makes libcurl ask for its timer; `ended` is called later,
    // from act().
    curl_multi_add_handle(Transfers::all().handle(), handle_);
}

} // namespace rt
