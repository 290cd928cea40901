namespace Engine.Rendering;

/// <summary>Follows a point, but not by less than would be seen: who breathes need not cost a new picture of all that they light or shade.</summary>
internal struct Steady
{
    private Vector3 _at;

    public Vector3 Follow(Vector3 point, float slack) => _at = Vector3.Distance(_at, point) > slack ? point : _at;
}
