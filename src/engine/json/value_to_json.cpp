/*
 * Builds a `Json` from a C++ object, guided by a runtime description of its type. `Write` switches
 * on the kind of type and recurses through fields, lists and dictionaries. The dialect decides the
 * form of bytes, times, class names and dictionary keys, and the options can also refuse malformed
 * text or drop fields with default values. The nesting of objects is counted, which ends the
 * recursion for an object that contains itself.
 */
#include <algorithm>

#include "engine/json/json_convert.h"
#include "engine/json/json_time.h"
#include "engine/text/base64.h"

namespace engine {
namespace {

using detail::ValueAt;

class ValueToJson {
public:
    explicit ValueToJson(const JsonOptions& options) : _options(options) {}

    Json Write(const ValueType& type, const void* value) {
        switch (type.Kind) {
            case TypeKind::Bool: return ValueAt<bool>(value);
            case TypeKind::Integer:
            // Enums are written as numbers, though the reader also takes their names.
            case TypeKind::Enum: return type.As<IntegerType>().Get(value);
            case TypeKind::Float: return ValueAt<float>(value);
            case TypeKind::Double: return ValueAt<double>(value);
            case TypeKind::Text: return WriteText(ValueAt<std::string>(value));
            case TypeKind::String: return ValueAt<String>(value).IsNull() ? Json() : WriteText(ValueAt<String>(value));
            case TypeKind::Bytes: return WriteBytes(ValueAt<Shared<Bytes>>(value));
            case TypeKind::DateTime: return WriteTime(ValueAt<DateTime>(value));
            case TypeKind::TimeSpan: return WriteTime(ValueAt<TimeSpan>(value));
            case TypeKind::Struct: return WriteFields(type.As<StructType>().Class(), value, {});
            case TypeKind::Shared: return WriteShared(type.As<SharedType>(), value);
            case TypeKind::Optional: return WriteOptional(type.As<OptionalType>(), value);
            case TypeKind::List: return WriteList(type.As<ListType>(), value);
            case TypeKind::Dictionary: return WriteDictionary(type.As<DictionaryType>(), value);
            default: return CustomJsonForm::Of(type).Write(value, _options);
        }
    }

private:
    bool IsRequest() const { return _options.Dialect == JsonDialect::Request; }

    Json WriteText(const std::string& text) const {
        // Without `Strict` malformed bytes stay in the value, and printing replaces them with
        // U+FFFD.
        if (_options.Strict && !IsWellFormedUtf8(text)) throw FormatError("A text is not UTF-8");
        return text;
    }

    Json WriteBytes(const Shared<Bytes>& bytes) const {
        if (!bytes) return {};
        // The bytes 1 and 255 become `[1,255]` in a request and the text `Af8=` otherwise.
        return IsRequest() ? Json(Json::Items(bytes->begin(), bytes->end())) : Json(ToBase64(*bytes));
    }

    // The `Z` is added without a conversion, so a time written to a request is taken to be UTC.
    Json WriteTime(DateTime time) const { return IsRequest() ? ToJsonText(time, 3) + "Z" : ToJsonText(time); }
    // A minute and a half becomes the number 90 in a request and `00:01:30` otherwise.
    Json WriteTime(TimeSpan span) const { return IsRequest() ? Json(span.TotalSeconds()) : Json(ToJsonText(span)); }

    Json WriteOptional(const OptionalType& type, const void* optional) {
        const void* const value = type.Get(optional);
        return value ? Write(type.Element(), value) : Json();
    }

    Json WriteShared(const SharedType& type, const void* shared) {
        const auto object = type.Get(shared);
        if (!object) return {};
        Json::Members members;
        // Needed only when the object's class is not the declared one, which the reader assumes
        // when there is no `$type`. A request never names the class.
        if (object.Class != &type.Class() && !IsRequest()) members.emplace_back("$type", object.Class->Name());
        return WriteFields(*object.Class, object.Address, std::move(members));
    }

    Json WriteFields(const ClassInfo& info, const void* object, Json::Members members) {
        if (++_depth > Json::MaxDepth)
            throw InvalidOperationError("The value contains itself, or is nested too deeply");
        for (const auto& field : info.Fields()) {
            auto json = Write(*field.Type, field.In(object));
            if (_options.OmitDefaults && IsDefault(*field.Type, json)) continue;
            members.emplace_back(field.Name, std::move(json));
        }
        --_depth;
        return members;
    }

    bool IsDefault(const ValueType& type, const Json& json) {
        // Comparing the JSON forms spares the types an equality of their own. The fresh value is
        // written with the same options, so nested defaults drop out on both sides. Where a type
        // creates nothing there is no default to compare with, and the field is written.
        const auto fresh = type.Create();
        return fresh && json == Write(type, fresh.get());
    }

    Json WriteList(const ListType& type, const void* list) {
        // Null stays apart from empty: the first gives null, the second `[]`.
        if (type.IsNull(list)) return {};
        Json::Items items;
        for (int i = 0; i < type.Count(list); ++i) items.push_back(Write(type.Element(), type.At(list, i)));
        return items;
    }

    Json WriteDictionary(const DictionaryType& type, const void* dictionary) {
        if (type.IsNull(dictionary)) return {};
        Json::Items keys;
        // The keys are converted before any value because a single null key, which cannot be a
        // member name, turns the whole dictionary into an array of entries.
        for (int i = 0; i < type.Count(dictionary); ++i) keys.push_back(Write(type.Key(), type.KeyAt(dictionary, i)));

        const bool asObject = CanBeName(type.Key().Kind) && std::ranges::none_of(keys, &Json::IsNull);
        Json::Members members;
        Json::Items entries;
        for (int i = 0; i < type.Count(dictionary); ++i) {
            auto value = Write(type.Value(), type.ValueAt(dictionary, i));
            if (asObject) {
                members.emplace_back(NameOf(keys[i]), std::move(value));
            } else {
                entries.emplace_back(Json::Members{{"Key", std::move(keys[i])}}).Set("Value", std::move(value));
            }
        }
        return asObject ? Json(std::move(members)) : Json(std::move(entries));
    }

    bool CanBeName(TypeKind key) const {
        if (key == TypeKind::String || key == TypeKind::Text) return true;
        // An integer key of 1 gives a member named `1` here, but in a request it gives an entry
        // with `Key` and `Value`.
        return !IsRequest() && key != TypeKind::Shared && key != TypeKind::Struct && key != TypeKind::Custom;
    }

    static std::string NameOf(const Json& key) {
        if (key.IsText()) return key.AsText();
        auto name = key.ToString();
        std::erase(name, '"');  // A number that is not finite prints as text.
        return name;
    }

    const JsonOptions& _options;
    int _depth = 0;
};

}  // namespace

Json ToJsonValue(const ValueType& type, const void* value, const JsonOptions& options) {
    // A new writer for each call starts the depth at 0, even after a call that threw midway.
    return ValueToJson(options).Write(type, value);
}

}  // namespace engine
