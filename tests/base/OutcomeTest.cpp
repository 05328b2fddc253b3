#include "engine/base/Outcome.hpp"

#include <gtest/gtest.h>

TEST(Outcome, IsAValueEitherWay)
{
    Owner owner;
    const auto told = OutcomeOf(owner, Promise<int>::Resolved(42));
    EXPECT_TRUE(told.Result().IsSuccessful());
    EXPECT_EQ(told.Result().result, 42);

    const Promise<> later;
    const auto failed = OutcomeOf(owner, later);
    EXPECT_FALSE(failed.IsSettled());
    later.Reject("the bridge is down");
    EXPECT_FALSE(failed.Result().IsSuccessful());
    EXPECT_EQ(failed.Result().GetReason(), "the bridge is down");
}

TEST(Outcome, WhoIsGoneEndsWhoeverWaits)
{
    Owner owner;
    const Promise<> later;
    const auto ended = OutcomeOf(owner, later);
    later.Reject(std::make_exception_ptr(OwnerIsGone()));
    EXPECT_TRUE(IsOwnerGone(ended.GetError()));
}
