using Kestrum;
using Kestrum.Data;
using Kestrum.Localization;

namespace Framework.Tests;

public sealed class OptionalServiceTests
{
    private static readonly string WithServices = FrameworkRun.Talkative + $$$"""
        ,"servicesFacade":{"servicesConfig":{
            "dataServiceType":"{{{typeof(Memory)}}}","localizationServiceType":"{{{typeof(Translator)}}}"}}
        """;

    private static string Greeting
    {
        get
        {
            var text = new LocalizedText();
            text.SetKey("greeting");
            text.SetParameter(0, "Wren");
            return text.Value;
        }
    }

    [Fact]
    public void Commands_and_texts_reach_the_services_that_a_build_brings()
    {
        using var game = FrameworkRun.Start(WithServices, typeof(Memory), typeof(Translator));
        DataCommands.SetStringProperty(new SetStringPropertyParam { propertyKey = "name", propertyValue = "Wren" });
        DataCommands.SetBoolProperty(new SetBoolPropertyParam { propertyKey = "muted", propertyValue = true });
        LocaleCommands.SetActiveLanguage("de");

        Assert.Equal(("Wren", true), (Core.Data?.GetProperty<string>("name").Value, Core.Data?.GetProperty<bool>("muted").Value));
        Assert.Equal("de greeting Wren", Greeting);
    }

    [Fact]
    public void Without_them_commands_do_nothing_and_a_key_shows_as_itself()
    {
        using var game = FrameworkRun.Start();
        DataCommands.SetBoolProperty(new SetBoolPropertyParam { propertyKey = "muted", propertyValue = true });
        LocaleCommands.SetActiveLanguage("de");

        Assert.Equal("greeting", Greeting);
        Assert.Empty(game.Errors);
    }

    private abstract class Service : CoreService
    {
        protected override void Initialize()
        {
        }

        protected override void Deinitialize()
        {
        }
    }

    private sealed class Memory : Service, IDataService
    {
        private readonly Dictionary<string, object> _properties = [];

        public SmartProperty<T> GetProperty<T>(string key)
        {
            _properties.TryAdd(key, new SmartProperty<T>());
            return (SmartProperty<T>)_properties[key];
        }
    }

    private sealed class Translator : Service, ILocalizationService
    {
        private string _language = "en";

        public string GetString(string key, params object?[] parameters) => $"{_language} {key} {string.Join(' ', parameters)}";

        public void SetActiveLanguage(string language) => _language = language;
    }
}
