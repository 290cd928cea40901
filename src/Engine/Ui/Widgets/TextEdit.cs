/*
 * Keeps a text under edit and turns input events into changes of it, drawing nothing itself. Take
 * sorts each event into an insertion, a clipboard or select-all command, or a move of the caret,
 * and its result tells the caller when Enter or Escape asks to end the edit. Text, Anchor and
 * Caret are the shared state, and they change through Select and the Text setter, which keep both
 * ends inside the text. TextInput owns one of these and compares Text before and after to find a
 * change.
 */
using System.Globalization;
using Engine.Hosting;
using Engine.Inputs;

namespace Engine.Ui.Widgets;

/// <summary>Decides on one typed UTF-16 unit that would go in at an index: returns it, another, or '\0' to drop it.</summary>
public delegate char CharacterValidator(string text, int index, char added);

internal enum EditEnd
{
    /// <summary>
    /// From Take, the edit goes on. TextInput also ends an edit with it when neither key was the
    /// cause.
    /// </summary>
    None,
    Submitted,
    Cancelled,
}

/// <summary>A text with a caret and a selection, and what keys do to them. The caret moves by whole characters.</summary>
internal sealed class TextEdit
{
    public string Text
    {
        get;
        // A shorter text could leave the ends outside it, so both are clamped again: with the
        // caret at 5, setting "abc" puts it at 3.
        set
        {
            field = value;
            Select(Anchor, Caret);
        }
    } = "";

    public int Caret { get; private set; }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; private set; }

    /// <summary>In UTF-16 units; 0 is none.</summary>
    public int Limit { get; set; }

    /// <summary>Shift+Enter and pasted line ends make new lines.</summary>
    public bool MultiLine { get; set; }

    /// <summary>
    /// Asked about typed and pasted text, but not when Text is set directly. The two halves of a
    /// surrogate pair come one after the other.
    /// </summary>
    public CharacterValidator? Validator { get; set; }

    private Range Selection => Math.Min(Anchor, Caret)..Math.Max(Anchor, Caret);

    public void Select(int anchor, int caret)
    {
        Anchor = Math.Clamp(anchor, 0, Text.Length);
        Caret = Math.Clamp(caret, 0, Text.Length);
    }

    public void MoveTo(int caret, bool selecting) => Select(selecting ? Anchor : caret, caret);

    public EditEnd Take(in InputEvent happened)
    {
        switch (happened)
        {
            case { Kind: InputKind.Text }:
                Insert(happened.Text);
                break;

            // Keys pressed during a composition belong to the input method; its result arrives as
            // text, which the case above takes.
            case { Kind: not InputKind.KeyDown } or { IsComposing: true }:
                break;
            case { Key: Key.Enter, Shift: true } when MultiLine:
                Insert("\n");
                break;
            // A held Enter submits once, as its repeats fall through to Navigate, which ignores
            // them. Shift+Enter gets here only in a single line.
            case { Key: Key.Enter, IsRepeat: false }:
                return EditEnd.Submitted;
            case { Key: Key.Escape }:
                return EditEnd.Cancelled;
            case { Key: Key.A or Key.C or Key.X or Key.V, Control: true }:
                Command(happened.Key);
                break;
            default:
                Navigate(happened.Key, happened.Shift, byWords: happened.Control);
                break;
        }

        return EditEnd.None;
    }

    /// <summary>The longest start of a text that keeps to the limit and cuts no character in two.</summary>
    public string Limited(string text)
    {
        // With a limit of 3, "ab" and an emoji of two units stop at 2, because the emoji would
        // reach 4.
        var end = 0;
        while (Limit > 0 && text.Length > Limit && end + StringInfo.GetNextTextElementLength(text.AsSpan(end)) is var next && next <= Limit)
        {
            end = next;
        }

        return Limit > 0 && text.Length > Limit ? text[..end] : text;
    }

    // What is refused altogether leaves the selection standing.
    private void Insert(string typed)
    {
        // The selection is cut from a copy first, so its room counts as free. With a limit of 5
        // and "ell" selected in "hello", pasting "abcd" gives "habco".
        var text = Text[..Selection.Start] + Text[Selection.End..];
        var at = Selection.Start.Value;
        foreach (var rune in typed.ReplaceLineEndings(MultiLine ? "\n" : " ").EnumerateRunes())
        {
            var accepted = "";
            foreach (var unit in rune.ToString())
            {
                // The validator sees the text with the units accepted so far already in it. One
                // '\0' drops the whole rune, so no half of a pair is left behind.
                accepted += char.IsControl(unit) && unit != '\n'
                    ? '\0'
                    : Validator?.Invoke(text.Insert(at, accepted), at + accepted.Length, unit) ?? unit;
            }

            if (!accepted.Contains('\0') && (Limit <= 0 || text.Length + accepted.Length <= Limit))
            {
                text = text.Insert(at, accepted);
                at += accepted.Length;
            }
        }

        if (at > Selection.Start.Value)
        {
            Text = text;
            Select(at, at);
        }
    }

    private void Command(Key key)
    {
        switch (key)
        {
            case Key.A:
                Select(0, Text.Length);
                break;
            case Key.V:
                Insert(Clipboard.Text);
                break;
            // Without a selection, the clipboard keeps what it has.
            case Key.C or Key.X when Anchor != Caret:
                Clipboard.Text = Text[Selection];
                if (key == Key.X)
                {
                    DeleteSelection();
                }

                break;
        }
    }

    private void Navigate(Key key, bool selecting, bool byWords)
    {
        var hasSelection = Anchor != Caret;
        switch (key)
        {
            // The arrow only collapses the selection to its left or right edge; the caret goes no
            // further.
            case Key.Left or Key.Right when hasSelection && !selecting:
                MoveTo((key == Key.Left ? Selection.Start : Selection.End).Value, false);
                break;
            case Key.Left or Key.Right:
                MoveTo(key == Key.Left ? Before(byWords) : After(byWords), selecting);
                break;
            case Key.Home or Key.End:
                MoveTo(key == Key.Home ? 0 : Text.Length, selecting);
                break;
            case Key.Backspace or Key.Delete:
                // Without a selection, one is first stretched to the neighbouring boundary, so
                // both cases end in the same deletion. At the end of the text, Delete stretches
                // nothing and removes nothing.
                MoveTo(hasSelection ? Caret : key == Key.Backspace ? Before(byWords) : After(byWords), selecting: true);
                DeleteSelection();
                break;
        }
    }

    private void DeleteSelection()
    {
        var start = Selection.Start.Value;
        Text = Text[..start] + Text[Selection.End..];
        Select(start, start);
    }

    /// <summary>
    /// In "one two " from 8, a word step skips the trailing blank and lands at 4. With no blank
    /// before it, -1 + 1 gives 0.
    /// </summary>
    private int Before(bool byWords) => byWords
        ? Text.AsSpan(0, Caret).TrimEnd().LastIndexOfAny(' ', '\n') + 1
        : StringInfo.ParseCombiningCharacters(Text).LastOrDefault(start => start < Caret);

    private int After(bool byWords)
    {
        if (!byWords)
        {
            return Caret + StringInfo.GetNextTextElementLength(Text.AsSpan(Caret));
        }

        // Skips blanks, then stops at the end of the word: in "one two", from 0 to 3, and from 3
        // to 7.
        var rest = Text.AsSpan(Caret).TrimStart();
        return Text.Length - rest.Length + (rest.IndexOfAny(' ', '\n') is >= 0 and var blank ? blank : rest.Length);
    }
}
