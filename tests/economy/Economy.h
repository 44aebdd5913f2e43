#pragma once
#include "backend/api/APIHelper.h"
#include "data/Content.h"
#include "data/facade/Account.h"

// A player of small content, whose actions are called as screens call them. What they left is read back from the
// database, as after a restart.
class Economy : public Content {
protected:
    Economy() { NewPlayer(); }

    struct Case {
        const char* what;
        std::function<void()> before;
        std::function<int()> action; // gives the code; 0 when it worked
        int code;
        const char* holds; // afterwards, as Holdings() tells it
        const char* tasks; // that were queued, in order
    };
    void Check(const Case& c) {
        SCOPED_TRACE(c.what);
        NewPlayer();
        if (c.before) c.before();
        DBHelper::SaveGameData(DBHelper::GetGameData());
        EXPECT_EQ(c.action(), c.code);
        DBHelper::ForgetEverything();
        EXPECT_EQ(Holdings(), c.holds);
        EXPECT_EQ(Tasks(), c.tasks);
    }

    // Waits for the answer and gives its code.
    template <class Response, class... Arguments, class... Given>
    int Code(const LocalOperation<Response(Arguments...)>& operation, Given&&... given) {
        return CodeOf<Response>([&](const auto& onFinish) { operation(given..., onFinish); });
    }
    template <class Response, class... Arguments, class... Given>
    int Code(const LaterOperation<Response(Arguments...)>& operation, Given&&... given) {
        return CodeOf<Response>([&](const auto& onFinish) { operation(given..., onFinish); });
    }

    static Row<DBGameData> Save() { return DBHelper::GetGameData(); }
    static std::string Holdings();
    static std::string Tasks();

private:
    static void NewPlayer();

    template <class Response, class Call>
    static int CodeOf(Call&& call) {
        std::optional<int> code;
        const ResponseCallback<Response> onFinish = [&](bool ok, int errorCode, const Response* response) {
            EXPECT_FALSE(code) << "answered twice";
            EXPECT_EQ(ok, response && response->success == 1);
            code = errorCode;
        };
        call(onFinish);
        if (!code) World::Get().Run(3);
        EXPECT_TRUE(code) << "never answered";
        return code.value_or(-100);
    }
};
