#pragma once

#include <cstdio>
#include <iterator>

#include "data/device/config_helper.h"
#include "data/wire/protobuf_serializer.h"
#include "engine/core/log.h"
#include "engine/tasks/task.h"

/// Small operations that the records and their users share. The weighted draw is in "weighted_random.h".
namespace data::Extensions {

template <class T>
concept ICloneable = requires(const T& record) { record.Clone(); };

template <class T>
concept IConvertable = requires(const T& record) { record.Convert(); };

/// A new list with a clone of each record that is not null.
template <ICloneable T>
auto Clone(const List<Shared<T>>& records) {
    return records.Where(&Shared<T>::operator bool).Select([](const Shared<T>& record) { return record->Clone(); });
}

/// A new list with what each record that is not null converts to.
template <IConvertable T>
auto Convert(const List<Shared<T>>& records) {
    return records.Where(&Shared<T>::operator bool).Select([](const Shared<T>& record) { return record->Convert(); });
}

template <class Sequence>
bool IsNullOfEmpty(const Sequence& sequence) {
    return std::empty(sequence);
}
inline bool IsNullOfEmpty(const String& text) {
    return text.IsNullOrEmpty();
}

inline bool TheSameDayAs(DateTime a, DateTime b) {
    return a.Date() == b.Date();
}

inline bool ContainsDay(const List<DateTime>& times, DateTime day) {
    return times.Any([&](DateTime time) { return TheSameDayAs(time, day); });
}

/// Lets a task run on. Its failure goes to the standard output, where a task that is simply dropped would log an error.
inline Task<> Forget(Task<> task) {
    try {
        co_await task;
    } catch (const CancelledError&) {
        co_return;
    } catch (...) {
        std::puts(MessageOf(std::current_exception()).c_str());
    }
}

/// Null for a null value.
template <class T>
Shared<Bytes> Serialize(const T& value) {
    return ConfigHelper::ProtobufSerialize(value);
}

/// Throws for null or malformed bytes.
template <class T>
T Deserialize(const Shared<Bytes>& bytes) {
    if (!bytes) throw ArgumentError("There are no bytes to decode");
    return ProtobufSerializer::Deserialize<T>(*bytes);
}

}  // namespace data::Extensions
