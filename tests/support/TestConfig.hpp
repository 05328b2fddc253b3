// The game's own balance, read once for all tests; or tables of a test's making.
#pragma once

#include "game/config/BalanceDocument.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/config/IConfigService.hpp"

#include <stdexcept>

class TestConfig : public IConfigService
{
public:
    TestConfig() : _config(&GetBalance()) {}
    explicit TestConfig(ConfigTables tables) : _own(std::make_unique<Config>(std::move(tables))), _config(_own.get()) {}

    const Config& GetConfig() const override { return *_config; }
    Promise<> Initialize() override { return Promise<>::Resolved(); }

    static const Config& GetBalance()
    {
        static const std::unique_ptr<const Config> balance = [] {
            Problems problems;
            auto config = Config::Read(*JoinBalanceTables(SOURCE_FOLDER "/content/config", problems), "", problems);
            if (!config)
                throw std::runtime_error(problems.ToText());
            return config;
        }();
        return *balance;
    }

private:
    std::unique_ptr<const Config> _own;
    const Config* _config;
};
