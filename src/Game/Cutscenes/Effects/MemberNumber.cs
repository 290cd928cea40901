using System.Linq.Expressions;
using System.Reflection;

namespace Game.Cutscenes.Effects;

/// <summary>A field or property of an object, or one inside its value members, which are then read, changed and written back.</summary>
/// <param name="chain">From a member of <paramref name="target"/> inwards.</param>
internal sealed class MemberNumber(object target, MemberInfo[] chain) : IAnimatedNumber
{
    // Compiled, because reflection would box the value in every frame.
    private Action<float>? _write;

    public bool TrySet(float value)
    {
        (_write ??= Compile())(value);
        return true;
    }

    public override string ToString() => $"'{chain[^1].Name}' on '{target.GetType().Name}'";

    private static Expression Assign(Expression holder, ReadOnlySpan<MemberInfo> members, Expression number)
    {
        var member = Expression.MakeMemberAccess(holder, members[0]);
        if (members.Length == 1)
        {
            // These conversions round halves to even, and throw outside the type's range.
            var convert = typeof(Convert).GetMethod($"To{member.Type.Name}", [typeof(float)])
                ?? throw new InvalidCastException($"A {member.Type.Name} can't take a number");
            return Expression.Assign(member, Expression.Call(convert, number));
        }

        var copy = Expression.Variable(member.Type);
        return Expression.Block(
            [copy], Expression.Assign(copy, member), Assign(copy, members[1..], number), Expression.Assign(member, copy));
    }

    private Action<float> Compile()
    {
        var number = Expression.Parameter(typeof(float));
        return Expression.Lambda<Action<float>>(Assign(Expression.Constant(target), chain, number), number).Compile();
    }
}
