namespace ContentBuild.Frame;

/// <summary>Something an author must mend. The file is named from the repository's root; line 0 stands for the whole file.</summary>
public sealed record Problem(string File, int Line, string Sentence)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: error: {Sentence}" : $"{File}: error: {Sentence}";
}
