/*
 * Looks up the handler by the integer behind the packet's head, and parks packets that arrive too
 * early until handlerAddComplete() sends them through the same lookup again.
 */
#include "game/core/net/SubCodeSocketHandlerManager.h"

#include "game/core/app/CommonConfig.h"

void SubCodeSocketHandlerManager::addSocketHandler(Ref<ISubCodeSocketHandler> handler)
{
    if (handler->getCode() == code_) handlers_.try_emplace(handler->getSubCode(), handler);
}

void SubCodeSocketHandlerManager::removeSocketHandler(int code, int subCode)
{
    if (code != code_) return;
    if (const auto removed = handlers_.extract(subCode)) removed.mapped()->dispose();
}

void SubCodeSocketHandlerManager::handlePackage(PackageIn& in)
{
    // Set each time, because a packet that has waited was already read past its sub-code.
    in.setPosition(CommonConfig::PACKAGE_HEAD_SIZE);
    const auto found = handlers_.find(in.readInt());
    if (found == handlers_.end()) return waiting_.push_back(&in);
    const auto handler = found->second; // the handler may remove itself
    handler->handlePackage(in);
}

void SubCodeSocketHandlerManager::handlerAddComplete()
{
    const Ref<SubCodeSocketHandlerManager> alive = this;
    // The list is swapped out first, since handlePackage() appends to it whatever still finds no
    // handler.
    for (const auto& in : std::exchange(waiting_, {})) handlePackage(*in);
}

void SubCodeSocketHandlerManager::dispose()
{
    waiting_.clear();
    // The map is emptied before the loop, so a handler that removes itself can't disturb the
    // iteration.
    for (const auto& [subCode, handler] : std::exchange(handlers_, {})) handler->dispose();
}
