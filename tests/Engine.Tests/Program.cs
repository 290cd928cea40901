using Engine.Tests.Storage;

// The test runner never comes here. Tests that need a process to kill start this assembly as one.
if (args is [nameof(PreferenceTests.WriteForEver), var profile])
{
    PreferenceTests.WriteForEver(profile);
}
