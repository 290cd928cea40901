using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Engine.Objects;

/// <summary>
/// Anything with a name that can be destroyed: scene objects, components, assets. A destroyed thing compares equal to null,
/// though its members stay callable. <c>?.</c>, <c>??</c> and patterns see only the plain reference: put
/// <see cref="Things.Alive{T}"/> before them.
/// </summary>
public abstract class Thing
{
    private static int _lastId;

    /// <summary>Unique in the process, rising in the order of creation.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    [NotAuthored]
    public virtual string Name { get; set; } = "";

    /// <summary>True from the destroy call on. Layout, drawing, hits and finders pass over a marked thing.</summary>
    public bool IsMarked { get; internal set; }

    /// <summary>True once the destroy has taken effect, at the end of the frame.</summary>
    public bool IsDestroyed { get; internal set; }

    public static bool operator ==(Thing? a, Thing? b) => ReferenceEquals(a.Alive(), b.Alive());

    public static bool operator !=(Thing? a, Thing? b) => !(a == b);

    /// <summary>By reference, destroyed or not, so that collections can still find and remove a thing.</summary>
    public sealed override bool Equals([NotNullWhen(true)] object? obj) => ReferenceEquals(this, obj);

    public sealed override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{Name} ({GetType().Name})";

    internal virtual void Mark() => IsMarked = true;

    internal abstract void CarryOutDestroy();
}
