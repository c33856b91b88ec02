#pragma once

#include <memory>
#include <string_view>

#include "data/layer.h"
#include "engine/core/class_info.h"
#include "engine/core/shared.h"
#include "engine/core/string.h"

namespace data {

/// What a stored `AnyRecord` becomes whose type this program does not have, as another version may.
struct UnknownRecord {
    DESCRIBED(UnknownRecord);

    String Name{};
};

/// Any record, a text, or nothing. Its stored forms name its type, so a reader can rebuild it.
class AnyRecord {
public:
    AnyRecord() = default;
    AnyRecord(std::nullptr_t) {}
    AnyRecord(String text);
    /// Shares the record.
    template <Described T>
    AnyRecord(Shared<T> record) {
        if (!record) return;
        _type = T::DescribedClass().Handle();
        _value = std::make_shared<Shared<T>>(std::move(record));
    }

    /// A place for a value of the type with that `Name`, for a reader to fill. Throws `FormatError` when there is none.
    static AnyRecord OfType(std::string_view name);
    static bool HasType(std::string_view name);

    explicit operator bool() const { return _type != nullptr; }

    /// Absent unless it was stored as a T.
    template <Described T>
    Shared<T> As() const {
        return _type == T::DescribedClass().Handle() ? *static_cast<const Shared<T>*>(Value()) : nullptr;
    }
    /// Null unless it is a text.
    String AsText() const;

    /// The record's name, or "String".
    std::string_view Name() const;
    /// The type of `Value`, which is a `Shared` record or a `String`. Both throw `MissingError` when there is nothing.
    const ValueType& Type() const;
    void* Value() const;

private:
    const ValueType* _type = nullptr;
    std::shared_ptr<void> _value;
};

/// Lets it be a described member. Content cannot hold one, so this throws.
void ReadContent(const Node& node, AnyRecord& record);

}  // namespace data
