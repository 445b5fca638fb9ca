#pragma once

#include "engine/core/Pool.h"
#include "ui/dialogs/DialogView.h"
#include "ui/messages/PopupView.h"

#include <string>
#include <unordered_map>

namespace ThornwakeIsland
{

// The layer on which popups stand, at most one for each thing. It opens with the first and closes with the last.
class PopupManagerView : public DialogView
{
public:
    static inline Engine::Ref<PopupManagerView> instance;

    Engine::Node* container = nullptr;

    // Opens the popup of that key, made from the template `kind` unless it is open already. Before
    // it is shown, `tell` hands it its subject.
    template<class T, class Tell> static void Open(std::string_view key, const char* kind, Tell tell)
    {
        if (!instance) return;
        PopupView*& popup = instance->dict[std::string(key)];
        if (!popup) instance->Prepare(*(popup = Engine::Pool::Named("views").Spawn<T>(kind, instance->container)), key);
        tell(static_cast<T&>(*popup));
        instance->Show();
    }

    void DestroyPopup(PopupView* popup);

    void Show() override;
    void OnShadeClick() override;
    void Unload() override;
    void OnCreate() override;

private:
    void Prepare(PopupView& popup, std::string_view key);

    std::unordered_map<std::string, PopupView*> dict;
};

}
