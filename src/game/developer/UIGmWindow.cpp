/*
 * Copies the command table into two parallel vectors and lets a `SectionList` display it. The list
 * calls back with a group index and a child index to fill a cell or to report a tap. Both indices
 * start at 1, so the callbacks subtract 1 before the lookup.
 */
#include "game/developer/UIGmWindow.h"

#include "engine/ui/graphics/Text.h"
#include "game/save/GameData.h"
#include "ui/widgets/lists/SectionList.h"

namespace UI {

void UIGmWindow::OnLoad() {
    std::vector<int> commandCounts;
    for (const auto& [title, items] : Game::Data::GameData::I().GMData().gmInfo) {
        gmTitleList.push_back(title);
        gmDetailList.push_back(items);
        commandCounts.push_back(static_cast<int>(items.size()));
    }

    const auto list = GetComponent<SectionList>("Root/GMScroll/ScrollView");
    list->Init(Bind(this, &UIGmWindow::FillGroup), Bind(this, &UIGmWindow::OnInitializeItem),
               Bind(this, &UIGmWindow::OnClickCell));
    // Show the list only after the vectors are filled, because the callbacks index them with `at`,
    // which throws when out of range.
    list->ShowList(commandCounts);
}

void UIGmWindow::FillGroup(Ref<SceneObject> groupCell, int groupIndex) {
    groupCell->Find("Text1")->GetComponent<Text>()->SetText(gmTitleList.at(groupIndex - 1));
}

void UIGmWindow::OnInitializeItem(Ref<SceneObject> childCell, int groupIndex, int childIndex) {
    childCell->Find("Text1")->GetComponent<Text>()->SetText(gmDetailList.at(groupIndex - 1).at(childIndex - 1).title);
}

void UIGmWindow::OnClickCell(Ref<SceneObject> childCell, int groupIndex, int childIndex) {
    gmDetailList.at(groupIndex - 1).at(childIndex - 1).callBack(childCell, PointerEvent());
}

}  // namespace UI
