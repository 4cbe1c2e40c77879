#pragma once

#include <string>
#include <vector>

#include "engine/assets/object_template.h"
#include "engine/canvas/button.h"

namespace engine {

class Text;

// Chooses one of several options from a list that opens below it.
class Dropdown final : public Pressable {
public:
    Event<int> onValueChanged;
    Ref<Text> caption;
    // The list has a scroll view, into whose content the rows go. A row shows its option in its first text, and is
    // ticked with its toggle if it has one.
    Asset<ObjectTemplate> listTemplate;
    Asset<ObjectTemplate> rowTemplate;

    const std::vector<std::string>& Options() const { return options; }
    void SetOptions(std::vector<std::string> newOptions); // the first one is chosen when the old choice is gone
    int Value() const { return value; }
    void SetValue(int newValue);
    void SetValueWithoutNotice(int newValue);
    void RefreshCaption();

    // The open list is the child "Dropdown List".
    bool IsOpen() const { return bool(list); }
    static bool IsAnyOpen() { return bool(opened); }
    void Open();
    void Close();

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(TypeBuilder<Dropdown>& type);

protected:
    void Press() override;

private:
    friend class DropdownRow;

    void AddRows(const Ref<RectTransform>& content);
    void LinkRows();
    void FitList(const RectTransform& content);
    void Choose(int option);

    static inline Ref<Dropdown> opened;

    std::vector<std::string> options;
    int value = 0;
    Ref<SceneObject> list;
    Ref<SceneObject> curtain; // catches what is pressed outside the list
    std::vector<Ref<Selectable>> rows;
};

// Chooses its option when it is clicked or submitted. A curtain behind the list is a row without an option.
class DropdownRow final : public Component, public PointerClickHandler, public SubmitHandler, public CancelHandler {
public:
    Ref<Dropdown> dropdown;
    int option = -1;

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit(const CanvasEvent& event) override;
    void OnCancel(const CanvasEvent& event) override;

    static void Describe(TypeBuilder<DropdownRow>& type);
};

} // namespace engine
