using System.Collections;

namespace Kestrum.Workers;

/// <summary>A piece of work for a <see cref="Worker{T}"/>, over when it calls <see cref="Success"/> or <see cref="Fail"/>.</summary>
public abstract class Task
{
    public enum State
    {
        Idle = 0,
        Running = 1,
        Succeded = 2,
        Failed = 3,
        Aborted = 4,
    }

    public State CurrentState { get; private set; }

    public bool IsFinished => CurrentState > State.Running;

    public virtual void Execute() => CurrentState = State.Running;

    public virtual void Abort() => CurrentState = State.Aborted;

    /// <summary>Asked when its turn has come.</summary>
    public virtual bool IsValidTask() => true;

    /// <summary>Whether this task undoes the other, so that neither need run.</summary>
    public abstract bool WouldCancel(Task task);

    public abstract bool IsTheSameAs(Task task);

    public void Success() => CurrentState = State.Succeded;

    public void Fail() => CurrentState = State.Failed;
}

/// <summary>Runs tasks one at a time on the host service, and leaves out those that later ones make pointless.</summary>
public sealed class Worker<T> where T : Task
{
    private readonly Semaphore _semaphore = new();
    private bool _isProcessing;

    public ManagedQueue<T> Tasks { get; } = new();

    public T? CurrentTask { get; private set; }

    public bool IsLocked => _semaphore.IsLocked;

    public int LockDepth => _semaphore.Value;

    /// <summary>False for a task that is queued already, or that would only repeat the running one.</summary>
    public bool RegisterTask(T task)
    {
        if (Tasks.Count == 0 && CurrentTask is { } running && task.IsTheSameAs(running))
        {
            return false;
        }

        if (Tasks.Contains(task))
        {
            Log.Error("Task already registered!");
            return false;
        }

        Tasks.Enqueue(task);
        TryToRun();
        return true;
    }

    /// <summary>Holds back the queued tasks; a running one goes on.</summary>
    public void Lock() => _semaphore.Raise();

    public void Unlock()
    {
        if (IsLocked)
        {
            _semaphore.Release();
            TryToRun();
        }
    }

    public void RemoveTask(Predicate<T> predicate) => Tasks.RemoveAllMatching(predicate);

    public void ClearTasks() => Tasks.Clear();

    private void TryToRun()
    {
        if (!IsLocked && !_isProcessing)
        {
            Core.FramewrightHost?.StartCoroutine(Process());
        }
    }

    private IEnumerator Process()
    {
        _isProcessing = true;
        while (Tasks.Count > 0)
        {
            if (IsLocked)
            {
                yield return null;
            }
            else if (TakeNext() is { } task)
            {
                CurrentTask = task;
                Begin(task);
                while (!task.IsFinished)
                {
                    yield return null;
                }

                CurrentTask = null;
            }
        }

        _isProcessing = false;
    }

    private static void Begin(T task)
    {
        try
        {
            if (task.IsValidTask())
            {
                task.Execute();
            }
            else
            {
                task.Abort();
            }
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            task.Fail();
        }
    }

    private T? TakeNext()
    {
        DropPairs((first, second) => second.Value.WouldCancel(first.Value));
        DropPairs((first, second) => second.Next?.Value.IsTheSameAs(first.Value) == true);
        return Tasks.Dequeue();
    }

    private void DropPairs(Func<LinkedListNode<T>, LinkedListNode<T>, bool> isPointless)
    {
        for (var first = Tasks.List.First; first?.Next is { } second;)
        {
            if (!isPointless(first, second))
            {
                first = second;
                continue;
            }

            Tasks.List.Remove(first);
            Tasks.List.Remove(second);
            first = Tasks.List.First;
        }
    }
}
