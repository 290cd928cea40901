/*
 * Holds the sentences about the cloud and signing in as unresolved texts, which
 * `SavingAnimation.Tell` turns into words, with any arguments, at the moment it shows them.
 */
namespace Game.Accounts.Screens;

/// <summary>What <see cref="SavingAnimation.Tell"/> can say.</summary>
public static class AccountNews
{
    public static LocalisedText CloudIsOn { get; } = Text("cloud_is_on");

    /// <summary>Takes the number of gems and their picture.</summary>
    public static LocalisedText Welcome { get; } = Text("welcome");

    public static LocalisedText SignInFailed { get; } = Text("sign_in_failed");

    public static LocalisedText SignedOut { get; } = Text("signed_out");

    public static LocalisedText Unreachable { get; } = Text("unreachable");

    public static LocalisedText GivenUp { get; } = Text("given_up");

    public static LocalisedText NotSaved { get; } = Text("not_saved");

    public static LocalisedText NotRestored { get; } = Text("not_restored");

    public static LocalisedText Damaged { get; } = Text("damaged");

    public static LocalisedText NewerVersion { get; } = Text("newer_version");

    /// <summary>
    /// Every sentence shares the "CloudNews" name, so a new one needs only its own key. The
    /// properties call this once, when the class is initialised.
    /// </summary>
    private static LocalisedText Text(string key) => new("CloudNews", key);
}
