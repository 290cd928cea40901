namespace Engine.Text;

public static class CharacterRanges
{
    /// <summary>The library's own search leaves garbage until the runtime has optimised it, and a ticking clock asks too seldom.</summary>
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
