/*
 * Scrolls lists of up to 999 entries and turns pages, checking that a handful of cell nodes can
 * stand in for a whole list. ShowList builds a list from XML, hands it a callback that writes the
 * entry's index into the cell, and runs one frame so that a test finds cells in place. The
 * callback also counts in bound, so needless rebinding would show. Bounds are compared with y
 * growing upwards.
 */
#include "GameTest.h"
#include "engine/scene/Template.h"
#include "ui/widgets/EffectiveScroll.h"
#include "ui/widgets/Pagination.h"
#include "ui/widgets/SpareWidgets.h"

namespace {

class ListsTest : public GameTest {
protected:
    UEListContainer& ShowList(const std::string& element, const std::string& size, int entries, int perLine) {
        auto* list = ShowXml("<" + element + " is='UEListContainer' size='" + size +
                             "'><text name='cell' is='UEListComponent' size='100'/></" + element + ">")
                         ->Get<UEListContainer>();
        list->InitListData(entries, perLine, 50, [this](int index, UEListComponent& cell) {
            cell.node->Get<Text>()->text = std::to_string(index);
            bound++;
        });
        Frame();
        return *list;
    }

    static std::vector<int> Indices(const UEListContainer& list) {
        std::vector<int> indices;
        for (const UEListComponent* cell : list.GetItems()) indices.push_back(cell->index);
        return indices;
    }

    int bound = 0;
};

}  // namespace

TEST_F(ListsTest, AFewCellsShowAll999EntriesAndEachIsBoundOnce) {
    UEListContainer& list = ShowList("list", "100 450", 999, 1);
    for (int line = 0; line < 999; line++) {
        list.CenterItem(line);
        ASSERT_EQ(list.Cell(line)->Get<Text>()->text, std::to_string(line));
    }
    // A step of one line may bind just the entry that comes into view; binding the visible cells
    // again at each step would push the count far beyond 999.
    EXPECT_EQ(bound, 999);
    // At an offset of 75 a view of 450 touches six lines of 100 (25 + 4 * 100 + 25), and no offset
    // touches more.
    EXPECT_LE(list.Content()->children.size(), 6u);
    EXPECT_NEAR(list.Cell(998)->Bounds().y - list.node->Bounds().y, 50, 1e-6) << "the margin below the last";

    list.MoveToTop();
    Run(0.4);
    EXPECT_EQ(Indices(list), (std::vector{0, 1, 2, 3, 4}));
}

TEST_F(ListsTest, ANewCountKeepsThePlaceAndANewListBeginsAtTheStart) {
    UEListContainer& list = ShowList("hlist", "300 100", 999, 1);
    list.CenterItem(500);
    EXPECT_NEAR(list.Cell(500)->Bounds().Center().x, list.node->Bounds().Center().x, 1e-6);
    // 700 entries still include number 500, so it must stay without even a frame in between. With
    // 10 the place is gone, and the list falls back to its end, entry 9.
    list.RefreshAll(700);
    EXPECT_TRUE(list.Cell(500));
    list.RefreshAll(10);
    Frame();
    EXPECT_EQ(Indices(list).back(), 9);

    list.InitListData(999, 1, 0, [](int, UEListComponent&) {});
    // Without a margin three cells of 100 fill the width of 300 exactly.
    EXPECT_EQ(Indices(list), (std::vector{0, 1, 2}));
    list.ClearList();
    Frame();
    EXPECT_FALSE(Visible("cell"));
}

TEST_F(ListsTest, AShortListInANarrowViewHasOneCellALineAndStaysPut) {
    // 80 / 100 rounds down to 0 cells a line, yet the list has to place one.
    UEListContainer& list = ShowList("list", "80 450", 3, 0);
    const double top = Find("cell").Bounds().y;
    list.CenterItem(2);
    Drag(list.node->Bounds().Center(), list.node->Bounds().Center() + Vec2(0, 150), false);
    EXPECT_EQ(Indices(list), (std::vector{0, 1, 2}));
    EXPECT_EQ(Find("cell").Bounds().y, top);
    EXPECT_EQ(Find("cell", 2).Bounds().y, top - 100);
}

TEST_F(ListsTest, AGridOf999FillsAViewOfAnyHeightLineByLine) {
    auto* grid = ShowXml(R"(<list is="EffectiveScroll" perLine="3" size="300 600">
                              <text name="cell" is="CellPrivacyAgreement" size="100 40"/></list>)")
                     ->Get<EffectiveScroll>();
    std::vector<CellPrivacyStringData> lines;
    for (int number = 1000; number < 1999; number++) lines.push_back({std::to_string(number)});
    grid->SetCellDatas<CellPrivacyAgreement>(lines);
    EXPECT_EQ(TextOf("cell", 4), "1003");
    EXPECT_EQ(Find("cell", 4).Bounds().x, Find("cell", 1).Bounds().x);
    // 600 / 40 gives 15 lines of three, so the last cell in view is the 45th, with 1000 + 44.
    // Cells are counted from 1 here.
    EXPECT_EQ(TextOf("cell", 45), "1044");

    grid->SetPosition({0, 0});
    Frame();
    EXPECT_EQ(grid->Cells().back()->Get<Text>()->text, "1998");
    EXPECT_LE(grid->Content()->children.size(), 48u);

    grid->SetCellDatas<CellPrivacyAgreement>(std::vector<CellPrivacyStringData>{{"7"}, {"8"}});
    Frame();
    EXPECT_EQ(TextOf("cell", 2), "8");
    EXPECT_FALSE(Visible("cell", 3));
}

TEST_F(ListsTest, PagesStopAtBothEndsAndOnlyATurnIsTold) {
    ShowXml("<row><button name='prev' text='a'/><button name='next' text='b'/></row>");
    std::vector<int> told;
    std::optional<Pagination> pages;
    // The callback reads the page through the optional, so it must not run once pages is empty.
    // The tap after the reset shows that the button no longer calls it.
    pages.emplace(1, 3, Find("prev").Get<Button>(), Find("next").Get<Button>(),
                  [&] { told.push_back(pages->Current); });
    Play("tap prev\ntap next\ntap next\ntap next\ntap prev");
    // Page 9 is cut to 3, and told gains no entry from it: a page set by code is not reported.
    pages->SetPage(9);
    EXPECT_TRUE(pages->IsLast());
    pages.reset();
    Tap("prev");
    EXPECT_EQ(told, (std::vector{2, 3, 2}));
}
