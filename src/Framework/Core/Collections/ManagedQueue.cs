/*
 * Keeps the elements in a linked list, adding at the tail and taking from the head, so that one in
 * the middle can be unlinked without moving the others.
 */
using System.Collections;

namespace Kestrum;

/// <summary>A queue from whose middle elements can be taken.</summary>
public sealed class ManagedQueue<T> : IReadOnlyCollection<T>
{
    /// <summary>The head comes first.</summary>
    public LinkedList<T> List { get; } = new();

    public int Count => List.Count;

    public void Enqueue(T element) => List.AddLast(element);

    /// <summary>The default value when empty.</summary>
    public T? Dequeue()
    {
        // Peek copes with an empty list, but RemoveFirst would throw, hence the check below.
        var head = Peek();
        if (Count > 0)
        {
            List.RemoveFirst();
        }

        return head;
    }

    public T? Peek() => List.First is { } head ? head.Value : default;

    /// <summary>
    /// Takes out the first equal element from the head; false when there is none.
    /// </summary>
    public bool Remove(T element) => List.Remove(element);

    public void RemoveAllMatching(Predicate<T> predicate)
    {
        for (var node = List.First; node is not null;)
        {
            var tested = node;
            // Steps on before the removal, because a removed node loses its link to the next.
            node = node.Next;
            if (predicate(tested.Value))
            {
                List.Remove(tested);
            }
        }
    }

    public bool Contains(T element) => List.Contains(element);

    public void Clear() => List.Clear();

    public IEnumerator<T> GetEnumerator() => List.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
