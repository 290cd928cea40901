namespace Engine.Text;

public static class CharacterRanges
{
    /// <summary>
    /// A plain loop, since the library's search allocates until the runtime has optimised it. A clock's label, which must leave no
    /// garbage, asks once a second, and that is too seldom for the runtime to bother.
    /// </summary>
    public static bool HoldsRange(this ReadOnlySpan<char> text, char first, char last)
    {
        foreach (var character in text)
        {
            if (character >= first && character <= last)
            {
                return true;
            }
        }

        return false;
    }
}
