#pragma once

#include <vector>

#include "windows/list_window.h"

namespace murkwell {

class QuestDetailWindow;
class QuestEntryUI;

// Lists the quests that the player has started or completed.
class JournalWindow final : public ListWindow {
public:
    void OnCreated() override;
    void Show() override;
    void OnQuestEntryClicked(const Ref<QuestEntryUI>& entry);

    static void Describe(TypeBuilder<JournalWindow>& type);

private:
    std::vector<Ref<QuestEntryUI>> questUIEntries;
    Ref<QuestDetailWindow> questDetailWindow;
};

} // namespace murkwell
