/*
 * Lists two body types, numbered 0 and 1 by their order.
 */
namespace Game.Character;

public enum BodyType
{
    AFRICAN,

    CAUCASIAN,
}
