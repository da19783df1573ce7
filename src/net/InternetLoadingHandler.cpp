/*
 * Gives each request an id and a hidden overlay, and shows the overlay if the answer is not there
 * when the wait is over. The answer destroys the overlay and drops the entry. Both ways end in
 * DarkenOnce, which lets a single late overlay be seen.
 */
#include "net/InternetLoadingHandler.h"

#include <algorithm>
#include <utility>

#include "platform/Log.h"
#include "platform/draw/AlphaGroup.h"

SCENE_COMPONENT(InternetLoadingHandler, internet_loading, top_canvas)

namespace {

constexpr std::size_t kMostRequests = 10;
constexpr float kPatienceSeconds = 1;

}  // namespace

int InternetLoadingHandler::InternetWait() {
    const int id = InternetWait(kPatienceSeconds);
    Log::Debug("製作了一個 PHP Request , request_id = {}", id);
    return id;
}

int InternetLoadingHandler::InternetWait(float internet_wait) {
    if (requests.size() > kMostRequests) return 0;
    int id = 1;
    // One above the highest id still out: with 1 and 3 out it is 4. It starts at 1 because 0 means
    // no overlay.
    for (const Request& request : requests) id = std::max(id, request.request_id + 1);
    SceneObject& overlay = internet_loading.Create(*top_canvas);
    overlay.SetShown(false);
    requests.push_back({id, &overlay});
    // Real time: an answer may be awaited while the game is paused.
    AfterReal(internet_wait, [this, id, late = Ref<SceneObject>(&overlay)] {
        // The answer came in time and took the overlay with it.
        if (!late) return;
        Log::Debug("PHP Request {} 出現意外，所以打開了 request.popup", id);
        std::ranges::find(requests, late, &Request::popup)->is_late = true;
        late->SetShown(true);
        DarkenOnce();
    });
    return id;
}

/// A new scene asks for many things at once: their overlays together would be a black screen.
void InternetLoadingHandler::DarkenOnce() {
    bool isDark = false;
    for (const Request& request : requests)
        if (request.is_late && request.popup)
            request.popup->Get<AlphaGroup>()->alpha = std::exchange(isDark, true) ? 0 : 1;
}

InternetLoadingHandler::Waiting InternetLoadingHandler::BeginHolding() {
    const Waiting waiting = Begin();
    // Nothing was added then, so the last entry would belong to another request, or to none.
    if (waiting.request_id == 0) return waiting;
    SceneObject& overlay = *waiting.handler->requests.back().popup;
    // DarkenOnce passes over it until it is late, so it stays unseen.
    overlay.Get<AlphaGroup>()->alpha = 0;
    overlay.SetShown(true);
    return waiting;
}

void InternetLoadingHandler::GetResult(int request_id) {
    if (request_id == 0) return;
    for (Request& request : requests) {
        if (request.request_id != request_id) continue;
        request.has_recieved = true;
        if (request.popup) request.popup->Destroy();
    }
    std::erase_if(requests, [](const Request& request) { return request.has_recieved; });
    // The overlay just destroyed may have been the dark one; another late one must take over.
    DarkenOnce();
}
