#pragma once

#include <vector>

#include "ui/popup_window.h"

namespace murkwell {

class SaveSlotUI;

// Lets the player choose among the save slots. While one of them loads or asks a question, the others rest.
class SaveSlotWindow final : public PopupWindow {
public:
    static void Describe(TypeBuilder<SaveSlotWindow>& type);

private:
    void OnCreated() override;

    void OnSlotClicked();
    void OnSlotUnableToLoad();
    void OnSlotSelected();
    void OnDeleteResolved();
    void AddActionListener();
    void RemoveActionListener();

    std::vector<Ref<SaveSlotUI>> saveSlots;
};

} // namespace murkwell
