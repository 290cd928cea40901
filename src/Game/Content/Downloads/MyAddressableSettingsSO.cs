using MyAddressableUtilitySystem;

namespace Game.Content.Downloads;

/// <summary>For authoring tools: the hosts that content can be published to. The running game reads none of it.</summary>
public sealed class MyAddressableSettingsSO : DataAsset
{
    public bool UseRemoteConfigForPath { get; set; } = true;

    public string AddressableLoadPathDefault { get; set; } = "";

    public static IReadOnlyList<(string Name, string Address)> GetAddressablePaths() =>
    [
        ("Testing", "https://content-testing.marvane.invalid/marvane/Addressables"),
        ("Production", MyAddressableUtility.AddressbleRemoteUrl),
    ];
}
