#include "engine/render/AtlasPages.hpp"

#include <gtest/gtest.h>

#include <random>

// Pictures come and go in every size; none ever lies on another one or on its rim, and room is used again.
TEST(AtlasPages, NothingOverlapsHoweverPicturesComeAndGo)
{
    AtlasPages pages;
    std::vector<AtlasPlace> places;
    std::mt19937 random(1);
    int area = 0, largestArea = 0;
    for (int step = 0; step < 6000; ++step)
    {
        if (places.size() > 400 && random() % 2)
        {
            std::swap(places[random() % places.size()], places.back());
            pages.Remove(places.back());
            area -= places.back().width * places.back().height;
            places.pop_back();
            continue;
        }
        const Bitmap picture(1 + random() % 300, 1 + random() % 300);
        const auto added = pages.Add(picture);
        ASSERT_TRUE(added);
        ASSERT_EQ(added->width, picture.width);
        for (const AtlasPlace& other : places)
            ASSERT_TRUE(other.page != added->page || other.x + other.width < added->x ||
                        added->x + added->width < other.x || other.y + other.height < added->y ||
                        added->y + added->height < other.y);
        places.push_back(*added);
        area += picture.width * picture.height;
        largestArea = std::max(largestArea, area);
        pages.TakeArrivals();
    }
    EXPECT_LE(pages.CountPages() * AtlasPages::PageWidth * AtlasPages::PageHeight, largestArea * 8 / 5);
    EXPECT_FALSE(pages.Add(Bitmap(AtlasPages::LargestPicture + 1, 1)));
}
