// Feeds the JSON reader arbitrary texts, as a record that the first two bytes choose.

#include "data/wire/protobuf_serializer.h"
#include "engine/json/json_convert.h"
#include "tests/fuzz/record_types.h"

namespace {

void ReadOrRefuse(const data::ValueType& type, std::string_view text) {
    engine::Json json;
    try {
        json = engine::Json::Parse(text);
    } catch (const engine::FormatError&) {
        return;
    }
    engine::Json::Parse(json.ToString());  // What was accepted can be written, and that can be read again.

    const auto record = type.Create();
    try {
        engine::FromJsonValue(json, type, record.get());
    } catch (const engine::FormatError&) {
        return;
    }
    engine::FromJsonValue(engine::ToJsonValue(type, record.get()), type, type.Create().get());
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    if (size >= 2) ReadOrRefuse(fuzz::ChooseRecord(bytes), {reinterpret_cast<const char*>(bytes) + 2, size - 2});
    return 0;
}
