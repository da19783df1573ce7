#pragma once

#include "platform/draw/Text.h"

/// Base of the labels that show a manager's number: "Loading" until the manager tells it, and a question to the manager
/// when nothing has come by the end of the second frame.
class LoadingLabel : public Component {
public:
    void OnStart() override;

protected:
    virtual void Subscribe() = 0;
    virtual void AskAgain() = 0;
    void Show(std::string text);

private:
    Routine CheckLoading();

    Ref<Text> label;
};
