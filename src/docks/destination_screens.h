/*
 * Declares the screens that a destination can open, which differ in the steps of BaseDestinationUI
 * they override. The cargo screens share their panels and their way of opening and closing through
 * CargoDestinationUI.
 */
#pragma once

#include <string>

#include "docks/base_destination_ui.h"
#include "sea/time_passage_mode.h"

namespace murkwell {

class SlidePanel;

// Only a talk: the dock shows again after it.
class CharacterDestinationUI final : public BaseDestinationUI {
public:
    static void Describe(TypeBuilder<CharacterDestinationUI>& type);

private:
    // Leaving is completed as soon as the main view would appear, so no view of its own is ever
    // opened.
    void ShowMainUI() override { OnLeavePressComplete(); }
};

// The cargo beside another grid, to move things between them.
class CargoDestinationUI : public BaseDestinationUI {
public:
    static void Describe(TypeBuilder<CargoDestinationUI>& type);

protected:
    void ConfigureActionHandlers() override;
    void ShowMainUI() override;
    void OnLeavePressComplete() override;

    Ref<SlidePanel> inventorySlidePanel;
    // The panel of the second grid. A derived class has to register it in its Describe, since
    // showing and leaving use it without a null check.
    Ref<SlidePanel> otherSlidePanel;
};

class StorageDestinationUI final : public CargoDestinationUI {
public:
    static void Describe(TypeBuilder<StorageDestinationUI>& type);

private:
    void ConfigureActionHandlers() override;
};

class OverflowStorageDestinationUI final : public CargoDestinationUI {
public:
    static void Describe(TypeBuilder<OverflowStorageDestinationUI>& type);
};

// Sleeps until six in the morning.
class RestDestinationUI final : public BaseDestinationUI {
public:
    static void Describe(TypeBuilder<RestDestinationUI>& type);

private:
    void OnEnabled() override;
    void ShowMainUI() override;
    void OnLeavePressComplete() override;
    void OnTimeForcefullyPassingChanged(bool isPassing, std::string reasonKey, TimePassageMode mode);
};

} // namespace murkwell
