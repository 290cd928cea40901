/*
 * Keeps the latest items in a fixed array and overwrites the oldest once it is full. Add moves
 * writeIndex round the array and counts in totalSamples; the indexer uses both to turn a position
 * by age into a slot, and enumeration goes through the indexer. The list interfaces are there for
 * callers that need them, but their searching, copying, inserting and removing members throw.
 */
using System.Collections;

namespace Kestrum.TesterGui;

/// <summary>A ring of a fixed length, read from its oldest item on. Adding is the only way to change an item.</summary>
public class Buffer<T>(int length) : IReadOnlyList<T>, IList<T>, IList
{
    private readonly T[] buffer = new T[length];
    private int writeIndex;
    /// <summary>
    /// Counts every Add since the last Clear, beyond length too; that is how the indexer knows that
    /// the ring has wrapped.
    /// </summary>
    private long totalSamples;

    /// <summary>The number of slots. Those never written hold the default value.</summary>
    public int Length => length;

    public int Count => (int)Math.Min(totalSamples, length);

    public bool IsReadOnly => true;

    bool IList.IsFixedSize => true;

    bool ICollection.IsSynchronized => false;

    object ICollection.SyncRoot => this;

    protected T? lastAddedValue { get; private set; }

    /// <summary>Any index is good: it goes round the ring.</summary>
    public T this[int index]
    {
        get
        {
            // Once the ring has wrapped, the slot to be written next holds the oldest item. With
            // length 4 and six adds, writeIndex is 2: index 0 reads slot 2, and index 3 reads slot
            // (3 + 2) % 4 = 1, the newest.
            var slot = (index + (totalSamples > length ? writeIndex : 0)) % length;
            // The remainder keeps the sign of a negative index, so -1 in a ring that has not
            // wrapped becomes the last slot.
            return buffer[slot < 0 ? slot + length : slot];
        }
    }

    T IList<T>.this[int index] { get => this[index]; set => throw Refusal(); }

    object? IList.this[int index]
    {
        get => this[index];
        set { }
    }

    public void Add(T item)
    {
        buffer[writeIndex] = item;
        writeIndex = (writeIndex + 1) % length;
        lastAddedValue = item;
        totalSamples++;
    }

    public void Clear()
    {
        writeIndex = 0;
        totalSamples = 0;
        Array.Clear(buffer);
    }

    /// <summary>
    /// Count is taken once at the start, but each item is read when the loop reaches it. An Add to
    /// a full ring in between shifts the rest by one without an exception.
    /// </summary>
    public IEnumerator<T> GetEnumerator() => Enumerable.Range(0, Count).Select(index => this[index]).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    int IList.Add(object? value) =>
        throw new NotImplementedException("Please use a typed Add (this overload takes an object and is not implemented)");

    bool ICollection<T>.Contains(T item) => throw Refusal();

    bool ICollection<T>.Remove(T item) => throw Refusal();

    void ICollection<T>.CopyTo(T[] array, int arrayIndex) => throw Refusal();

    int IList<T>.IndexOf(T item) => throw Refusal();

    void IList<T>.Insert(int index, T item) => throw Refusal();

    void IList<T>.RemoveAt(int index) => throw Refusal();

    bool IList.Contains(object? value) => throw Refusal();

    int IList.IndexOf(object? value) => throw Refusal();

    void IList.Insert(int index, object? value) => throw Refusal();

    void IList.Remove(object? value) => throw Refusal();

    void IList.RemoveAt(int index) => throw Refusal();

    void ICollection.CopyTo(Array array, int index) => throw Refusal();

    private static NotImplementedException Refusal() => new("A ring can only be added to, cleared, and read by index.");
}
