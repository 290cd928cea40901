/*
 * Clones a scene object with its subtree, or a data asset with its parts. A scene clone takes two
 * passes: CopyStructure builds bare objects and components and notes each pair in _copies, then
 * CopyMembers fills the components, so a reference to something later in the tree already finds
 * its copy. CopyValue decides how deep a value is copied and comes back to CopyMembers for
 * records. The pairs belong to one call, so Clone makes a new Cloner each time.
 */
using System.Collections;

namespace Engine.Objects;

/// <summary>Copies objects and data assets by their authored members. References into the original point into the copy.</summary>
internal sealed class Cloner
{
    private readonly Dictionary<Thing, Thing> _copies = [];

    /// <summary>Copies of a template share the records that are written inside it; a copy of a data asset has its own.</summary>
    private bool _copiesParts;

    /// <summary>
    /// A component as template stands for its whole object: the owner is copied and the component's
    /// counterpart returned. The pose is in world space.
    /// </summary>
    public static T Clone<T>(T template, Placement? parent, (Vector3 Position, Quaternion Rotation)? pose) where T : Thing
    {
        var cloner = new Cloner();
        if (template is DataAsset asset)
        {
            cloner._copiesParts = true;
            var made = cloner.CopyAsset(asset);
            made.Name += "(Clone)";
            return (T)(Thing)made;
        }

        var original = template switch
        {
            SceneObject item => item,
            Component component => component.Owner,
            _ => throw new ArgumentException($"{template} can't be cloned.", nameof(template)),
        };

        var copy = cloner.CopyStructure(original, null);
        copy.Name += "(Clone)";
        // Filling adds no pairs during this walk, because _copiesParts is off and CopyAsset is not
        // reached; a new key would make the enumeration throw.
        foreach (var (from, to) in cloner._copies)
        {
            if (from is Component)
            {
                cloner.CopyMembers(from, to);
            }
        }

        // Comes after the members, since filling the Placement could overwrite the pose. Under a
        // parent turned 90° about y, a world turn of 90° about y becomes no local turn.
        if (pose is var (position, rotation))
        {
            copy.Placement.SetPose(
                parent == null ? position : parent.PointFromWorld(position),
                parent == null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation);
        }

        // Attached last, so that the copy enters the tree with its members and pose already set.
        copy.Placement.Attach(parent.Alive(), parent == null ? Scenes.Active : null);
        return (T)cloner._copies[template];
    }

    private DataAsset CopyAsset(DataAsset original)
    {
        var copy = (DataAsset)AuthoredShape.Of(original.GetType()).Create();
        copy.Name = original.Name;
        // Noted before the members are copied, so that a part pointing back here finds this copy
        // instead of recursing without end.
        _copies[original] = copy;
        CopyMembers(original, copy);
        return copy;
    }

    private SceneObject CopyStructure(SceneObject original, Placement? parent)
    {
        var copy = SceneObject.Detached(original.Name);
        copy.Tag = original.Tag;
        copy.Layer = original.Layer;
        copy.ActiveSelf = original.ActiveSelf;
        copy.Placement.Attach(parent, null);
        _copies[original] = copy;
        foreach (var component in original.Components)
        {
            // A marked component is skipped unless its object is marked too. Without a pair,
            // references to it still lead to the original.
            if (!component.IsMarked || original.IsMarked)
            {
                _copies[component] = component is Placement ? copy.Placement : copy.AddBare(component.GetType());
            }
        }

        foreach (var child in original.Placement.ChildList)
        {
            if (!child.IsMarked || original.IsMarked)
            {
                CopyStructure(child.Owner, copy.Placement);
            }
        }

        return copy;
    }

    private void CopyMembers(object from, object to)
    {
        foreach (var member in AuthoredShape.Of(from.GetType()).Members)
        {
            if (!member.CanRead)
            {
                continue;
            }

            // A setter may do more than store, so it runs only where the copy differs from a fresh instance.
            var value = CopyValue(member.Get(from));
            if (!Equals(value, member.Get(to)))
            {
                member.Set(to, value);
            }
        }
    }

    private object? CopyValue(object? value)
    {
        switch (value)
        {
            case null or string:
                return value;
            // Must stand before the Thing case, which would leave a part shared that has no copy
            // yet. A part met twice is copied once.
            case DataAsset { Address: "" } part when _copiesParts:
                return _copies.GetValueOrDefault(part) ?? CopyAsset(part);
            case Thing thing:
                return Remap(thing);
            case BoundEventBase bound:
                return bound.CopyBoundCalls(Remap);
            case Array array:
                var items = (Array)array.Clone();
                for (var i = 0; i < items.Length; i++)
                {
                    items.SetValue(CopyValue(items.GetValue(i)), i);
                }

                return items;
        }

        var shape = AuthoredShape.Of(value.GetType());
        if (value is IList list && shape.CanCreate)
        {
            var copies = (IList)shape.Create();
            foreach (var item in list)
            {
                copies.Add(CopyValue(item));
            }

            return copies;
        }

        if (value is IDictionary table && shape.CanCreate)
        {
            var copies = (IDictionary)shape.Create();
            foreach (DictionaryEntry entry in table)
            {
                copies[entry.Key] = CopyValue(entry.Value);
            }

            return copies;
        }

        if (!shape.IsRecord)
        {
            return value;
        }

        // The shallow copy already holds the plain values, so CopyMembers sets just what differs,
        // such as remapped references and nested collections.
        var record = shape.CopyShallowly(value);
        CopyMembers(value, record);
        return record;
    }

    private Thing Remap(Thing thing) => _copies.GetValueOrDefault(thing, thing);
}
