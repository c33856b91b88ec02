#include <algorithm>
#include <random>

#include <gtest/gtest.h>

#include "data/records/values/price.h"
#include "data/wire/any_record.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/json/json_convert.h"

namespace data::every_record_test {

using engine::detail::ValueAt;

/// Gives every member that travels a value of its own, and every collection two entries.
class Filler {
public:
    void Fill(const ValueType& type, void* value) {
        const int number = ++_counter;
        switch (type.Kind) {
            case TypeKind::Bool: ValueAt<bool>(value) = true; break;
            case TypeKind::Integer:
            case TypeKind::Enum: FillInteger(type.As<IntegerType>(), value, number); break;
            case TypeKind::Float: ValueAt<float>(value) = static_cast<float>(number) / 7; break;
            case TypeKind::Double: ValueAt<double>(value) = number / 7.0; break;
            case TypeKind::String: ValueAt<String>(value) = "é\"" + std::to_string(number); break;
            case TypeKind::Bytes: ValueAt<Shared<Bytes>>(value) = New<Bytes>({0, 255, 7}); break;
            case TypeKind::DateTime:
                ValueAt<DateTime>(value) = DateTime(2024, 1, 2) + TimeSpan::FromTicks(number);
                break;
            case TypeKind::TimeSpan: ValueAt<TimeSpan>(value) = TimeSpan::FromSeconds(-number); break;
            case TypeKind::Struct: FillFields(type.As<StructType>().Class(), value); break;
            case TypeKind::Shared: FillRecord(type.As<SharedType>(), value); break;
            case TypeKind::List: FillList(type.As<ListType>(), value); break;
            case TypeKind::Dictionary: FillDictionary(type.As<DictionaryType>(), value); break;
            default:
                ASSERT_EQ(&type, &TypeOf<AnyRecord>()) << type.Name;
                ValueAt<AnyRecord>(value) = New<Price>({.Gold = number});
        }
    }

private:
    static void FillInteger(const IntegerType& type, void* value, int number) {
        const std::int64_t magnitude = type.Max - number % std::min<std::int64_t>(type.Max, 1'000'000);
        type.Set(value, type.Min < 0 && number % 2 == 0 ? -magnitude : magnitude);
    }

    void FillRecord(const SharedType& type, void* shared) {
        const bool isInsideItself = std::ranges::count(_path, &type.Class()) > 0;
        const auto object = type.Emplace(shared, type.Class());
        if (!isInsideItself) FillFields(type.Class(), object.Address);
    }

    void FillFields(const ClassInfo& info, void* object) {
        _path.push_back(&info);
        for (const auto& field : info.Fields()) {
            if (field.Number != 0) Fill(*field.Type, field.In(object));
        }
        _path.pop_back();
    }

    void FillList(const ListType& type, void* list) {
        for (int i = 0; i < 2; ++i) type.Append(list, [&](void* element) { Fill(type.Element(), element); });
    }

    void FillDictionary(const DictionaryType& type, void* dictionary) {
        for (int i = 0; i < 2; ++i) {
            const auto key = type.Key().Create();
            const auto value = type.Value().Create();
            Fill(type.Key(), key.get());
            Fill(type.Value(), value.get());
            type.Set(dictionary, key.get(), value.get());
        }
    }

    int _counter = 0;
    std::vector<const ClassInfo*> _path;
};

/// Calls `check` with the type and a filled instance of each record that has members on the wire.
template <class Check>
void ForEveryRecord(Check check) {
    int count = 0;
    for (const auto* info : ClassInfo::All()) {
        if (std::ranges::none_of(info->Fields(), &FieldInfo::Number)) continue;
        SCOPED_TRACE(info->Name());
        const auto& type = *info->Handle();
        const auto filled = type.Create();
        Filler().Fill(type, filled.get());
        check(type, filled.get());
        ++count;
    }
    EXPECT_GT(count, 400) << "The descriptions were not linked";
}

TEST(EveryRecord, SurvivesTheWire) {
    ForEveryRecord([](const ValueType& type, const void* filled) {
        const auto read = type.Create();
        ProtobufSerializer::Merge(ProtobufSerializer::Serialize(type, filled), type, read.get());
        EXPECT_TRUE(ToJsonValue(type, read.get()) == ToJsonValue(type, filled));
    });
}

TEST(EveryRecord, SurvivesJson) {
    ForEveryRecord([](const ValueType& type, const void* filled) {
        const auto read = type.Create();
        FromJsonValue(Json::Parse(ToJsonValue(type, filled).ToString()), type, read.get(), {.Strict = true});
        EXPECT_TRUE(ProtobufSerializer::Serialize(type, read.get()) == ProtobufSerializer::Serialize(type, filled));
    });
}

TEST(EveryRecord, DamagedBytesAreReadOrRefused) {
    std::minstd_rand random;
    int refused = 0;
    ForEveryRecord([&](const ValueType& type, const void* filled) {
        const auto read = [&](const Bytes& bytes) {
            try {
                ProtobufSerializer::Merge(bytes, type, type.Create().get());
            } catch (const FormatError&) {
                ++refused;
            }
        };
        const auto whole = ProtobufSerializer::Serialize(type, filled);
        for (int attempt = 0; attempt < 30; ++attempt) {
            const auto place = static_cast<std::ptrdiff_t>(random() % whole.size());
            read(Bytes(whole.begin(), whole.begin() + place));
            auto flipped = whole;
            flipped[place] ^= 1U << random() % 8;
            read(flipped);
        }
    });
    EXPECT_GT(refused, 0);
}

}  // namespace data::every_record_test
