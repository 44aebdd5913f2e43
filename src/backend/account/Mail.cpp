#include "backend/account/Mail.h"

#include "backend/api/APIService.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"

REFLECT(GetMailData, mail_list)
REFLECT_DERIVED(V2_GetMailResponse, BaseResponse, data)

static constexpr char API_V2_GET_MAIL[] = "/v2/mail/get_mail";

void APIHelper::GetMail(int last_id, const ResponseCallback<V2_GetMailResponse>& callback) {
    const Text token = GetPlayerToken();
    APIService::getInstance()->SendBaseRequest<V2_GetMailResponse>(
        APIService::Url(API_V2_GET_MAIL, {{"token", token}, {"last_id", std::to_string(last_id)}}),
        [token, callback](bool ok, int errorCode, const V2_GetMailResponse* response) {
            const bool isSamePlayer = token == GetPlayerToken();
            if (ok && isSamePlayer) World::Guard("mail", [&] { DBHelper::AddNewItems(response->data.mail_list); });
            if (callback) callback(ok, errorCode, response);
        });
}
