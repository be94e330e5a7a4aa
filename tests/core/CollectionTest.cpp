#include "core/util/collections/DictionaryView.h"
#include "core/util/collections/ListValueView.h"
#include "core/util/collections/ListView.h"
#include "core/util/collections/ReadOnlyViews.h"

#include <gtest/gtest.h>

#include <string>

TEST(CollectionTest, AnUntypedListTestsItsElementsWhenTheyAreRead) {
    ListLinqView<int> list;
    list.AddRange(std::vector<int>{5, 3, 9, 3});
    EXPECT_EQ(list.LastIndexOf(3), 3);
    list.Sort([](int a, int b) { return b - a; });
    EXPECT_EQ(list.ToArray(), (std::vector<int>{9, 5, 3, 3}));
    EXPECT_EQ(list.BinarySearch(5, [](int a, int b) { return b - a; }), 1);
    EXPECT_TRUE(list.Remove(9));
    list.Context.emplace_back(std::string("a text"));
    EXPECT_EQ(list[0], 5);
    EXPECT_THROW(list[3], std::bad_any_cast);
    EXPECT_THROW(list[4], std::out_of_range);
}

TEST(CollectionTest, AValueListGrowsInStepsAndItsEnumerationNoticesChanges) {
    ListValueView<std::string> list;
    std::vector<int> capacities{list.Capacity()};
    for (int i = 0; i < 9; ++i) {
        list.Add(std::to_string(i));
        if (list.Capacity() != capacities.back()) capacities.push_back(list.Capacity());
    }
    EXPECT_EQ(capacities, (std::vector<int>{0, 4, 8, 16}));
    list.RemoveRange(1, 6);
    EXPECT_EQ(list[1], "7");
    EXPECT_EQ(list.IndexOf("8"), 2);
    EXPECT_THROW(list.RemoveRange(1, 3), std::invalid_argument);
    EXPECT_THROW(list[3], std::out_of_range);

    auto each = list.GetEnumerator();
    EXPECT_TRUE(each.MoveNext());
    EXPECT_EQ(each.Current(), "0");
    list.RemoveAt(0);
    EXPECT_THROW(each.MoveNext(), std::logic_error);
}

TEST(CollectionTest, DictionariesKeepTheOrderOfInsertion) {
    DictionaryView<std::string, int> view;
    view["second"] = 2;
    view.Add("first", 1);
    view["second"] = 3;
    std::string order;
    for (const auto& [key, value] : view) order += key + std::to_string(value);
    EXPECT_EQ(order, "second3first1");
    view.Context["text"] = std::string("x");
    EXPECT_THROW(view["text"], std::bad_any_cast);
    EXPECT_EQ(view.TryGetValue("none"), nullptr);

    DictionaryObjectView<int, std::string> byObject;
    byObject[7] = "seven";
    EXPECT_TRUE(byObject.ContainsKey(7));
    EXPECT_TRUE(byObject.Remove(7));
    EXPECT_EQ(byObject.Count(), 0);

    const OrderedMap<int, int> owned{{1, 10}};
    ReadOnlyDictionary<int, int> reader(owned);
    EXPECT_EQ(reader[1], 10);
    EXPECT_THROW(reader.Clear(), std::logic_error);
}
