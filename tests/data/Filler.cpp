/*
 * Walks a value by its reflected type and writes recognisable data into it, calling itself for
 * fields, keys and items. One counter runs through all calls, containers included: in a record of
 * an int and a text, the record takes 1, the int 2 and the text 3.
 */
#include "data/Filler.h"

using reflect::Kind;

void Filler::Fill(const reflect::Type& type, void* value) {
    const int number = m_Next++;
    switch (type.kind) {
        case Kind::Bool:
            *static_cast<bool*>(value) = true;
            break;
        case Kind::Float:
            *static_cast<float*>(value) = static_cast<float>(number) + 0.1f;
            break;
        case Kind::Double:
            *static_cast<double*>(value) = number + 0.1;
            break;
        case Kind::Text:
            *static_cast<Text*>(value) = "\"it's\" \xc3\xa9\n" + std::to_string(number);
            break;
        case Kind::Time:
            *static_cast<DateTime*>(value) = DateTime::Of({.year = 2026, .month = 3, .day = 1, .second = number % 60});
            break;
        case Kind::Record:
            type.record->EachField([&](const reflect::Field& f) { Fill(*f.type, f.In(value)); });
            break;
        case Kind::Nullable:
        case Kind::List:
        case Kind::Map: {
            // Emptied first, so that exactly one or two new entries remain.
            type.box->clear(value, false);
            for (int count = type.kind == Kind::Nullable ? 1 : 2; count > 0; count--) {
                char* item = static_cast<char*>(type.box->add(value));
                if (type.key) Fill(*type.key, item);
                Fill(*type.item, item + type.valueOffset);
            }
            break;
        }
        default:
            // Five billion doesn't fit into 32 bits, so an eight-byte number cut short on its way
            // would show.
            reflect::SetWhole(type, value, type.isEnum ? 1 : type.size == 8 ? 5'000'000'000 + number : number);
    }
}
