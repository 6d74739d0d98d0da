#include "engine/frame/Current.h"

#include "engine/frame/ActionManager.h"
#include "engine/frame/Scheduler.h"

namespace engine {

// Never destroyed: the last nodes may go after main().

RefPtr<Scheduler>& Current::scheduler() {
    static auto& scheduler = *new RefPtr<Scheduler>;
    return scheduler;
}

RefPtr<ActionManager>& Current::actionManager() {
    static auto& manager = *new RefPtr<ActionManager>;
    return manager;
}

InputRegistry*& Current::input() {
    static InputRegistry* input = nullptr;
    return input;
}

}  // namespace engine
