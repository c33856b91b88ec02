#pragma once

#include <deque>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/event.h"

namespace common {

class ICommand {
public:
    virtual ~ICommand() = default;

    virtual void Execute() = 0;
    virtual void Undo() = 0;
};

class IReset {
public:
    /// Clears the object's data, so that it can be used again.
    virtual void Reset() = 0;

protected:
    ~IReset() = default;
};

/// A command that decides itself when it has finished.
class ICommandQueue {
public:
    Event<> OnCompleteProcessed;
};

/// Free commands, the latest released first. T is an `ICommand` and an `IReset`.
template <class T>
class CommandPool {
public:
    explicit CommandPool(int preInit) {
        for (int made = 0; made < preInit; ++made) _commands.push_back(New<T>());
    }

    Shared<T> GetCommand() {
        if (_commands.empty()) return New<T>();

        auto command = std::move(_commands.back());
        _commands.pop_back();
        return command;
    }
    void ReleaseCommand(Shared<T> command) {
        command->Reset();
        _commands.push_back(std::move(command));
    }

private:
    std::vector<Shared<T>> _commands;
};

/// Runs commands one after another, each until it raises `OnCompleteProcessed`, and then recycles them.
template <class T>
class CommandQueue : public Tracked {
public:
    /// A free command, to fill in and add.
    Shared<T> GetCommand() { return _pool.GetCommand(); }

    /// An idle queue executes it inside the call.
    void AddCommand(Shared<T> command) {
        _commands.push_back(std::move(command));
        if (!_currentProcess) StartNext();
    }

    /// Drops the commands that wait; the running one finishes.
    void KillQueue() {
        for (const auto& command : std::exchange(_commands, {})) _pool.ReleaseCommand(command);
    }

private:
    static constexpr int PremadeCommands = 2;

    void StartNext() {
        if (_commands.empty()) return;

        const auto command = _currentProcess = _commands.front();
        _commands.pop_front();
        command->OnCompleteProcessed += Bind(this, &CommandQueue::ExecuteNextCommand);
        command->Execute();
    }

    void ExecuteNextCommand() {
        _currentProcess->OnCompleteProcessed -= Bind(this, &CommandQueue::ExecuteNextCommand);
        _pool.ReleaseCommand(_currentProcess);
        _currentProcess = nullptr;
        StartNext();
    }

    std::deque<Shared<T>> _commands;
    CommandPool<T> _pool{PremadeCommands};
    Shared<T> _currentProcess;
};

/// Executed commands, which can be undone, the latest first.
template <class T = ICommand>
class CommandManager {
public:
    void Execute(Shared<T> command) {
        command->Execute();
        _commands.push_back(std::move(command));
    }

    /// Undoes up to that many, and gives the last of them.
    Shared<T> Undo(int count = 1) {
        Shared<T> undone;
        for (; count > 0 && !_commands.empty(); --count) {
            undone = std::move(_commands.back());
            _commands.pop_back();
            undone->Undo();
        }
        return undone;
    }
    void UndoAll() { Undo(static_cast<int>(_commands.size())); }

private:
    std::vector<Shared<T>> _commands;
};

/// The same with redo, until a new command is executed.
template <class T = ICommand>
class CommandHistory {
public:
    void Excute(Shared<T> command) {
        _done.Execute(std::move(command));
        _redoStack.clear();
    }
    void Undo() {
        if (auto command = _done.Undo()) _redoStack.push_back(std::move(command));
    }
    void Redo() {
        if (_redoStack.empty()) return;

        auto command = std::move(_redoStack.back());
        _redoStack.pop_back();
        _done.Execute(std::move(command));
    }

private:
    CommandManager<T> _done;
    std::vector<Shared<T>> _redoStack;
};

}  // namespace common
