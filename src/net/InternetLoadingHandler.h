#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"

/// A request that is out, with its own waiting overlay.
struct Request {
    int request_id = 0;
    Ref<SceneObject> popup;
    bool has_recieved = false;
    bool is_late = false;
};

/// Covers the screen while an answer takes its time. One in every scene that sends requests.
class InternetLoadingHandler : public SingletonTool<InternetLoadingHandler> {
public:
    std::vector<Request> requests;
    TemplateName internet_loading;
    Ref<SceneObject> top_canvas;

    /// The overlay appears after a second. 0 when too many are out already; that one then has no overlay.
    int InternetWait();
    int InternetWait(float internet_wait);
    void GetResult(int request_id);

    /// The same for a request whose scene may have no handler, or be gone before the answer comes.
    struct Waiting {
        Ref<InternetLoadingHandler> handler;
        int request_id = 0;

        void End() {
            if (handler) handler->GetResult(std::exchange(request_id, 0));
        }
    };
    static Waiting Begin() { return isInitialized() ? Waiting{Instance(), Instance()->InternetWait()} : Waiting{}; }
    /// The overlay catches every touch from the beginning, unseen until it appears.
    static Waiting BeginHolding();

private:
    void DarkenOnce();
};
