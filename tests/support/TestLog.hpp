// Tests hear what is logged. What a test provokes on purpose it expects, and then nobody reads it in a green run; any
// other warning or error fails the test.
//
//     ExpectLog("cannot be read");                     // somebody says so before the test ends, once or more
//     EXPECT_THAT(TakeLog(), ElementsAre("No rope"));  // exactly this was said
#pragma once

#include <string>
#include <vector>

void ExpectLog(std::string words);

// Where it depends on threads and time whether it is said.
void AllowLog(std::string words);

// The same of a program that the test starts, which has only the terminal to say it. What is said there from now on is
// not shown. Once for each test.
void ExpectOnTerminal(std::string words);

// All that was said so far and that nobody had taken or expected.
std::vector<std::string> TakeLog();

// For the tests' main function.
void HearLogInTests();
