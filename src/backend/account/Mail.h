#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/TextConfig.h"

struct GetMailData {
    Rows<DBMail> mail_list;
};
using V2_GetMailResponse = ResponseWith<GetMailData>;

namespace APIHelper {
// Stores what comes; the mails that are here already stay.
void GetMail(int last_id, const ResponseCallback<V2_GetMailResponse>& callback);
}
