using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Serialisation;
using Simulation.Backend;

namespace Simulation.RemoteConfig;

public enum Audience
{
    Nobody,

    /// <summary>Devices whose tester mode is on.</summary>
    Testers,
    Everyone,
}

/// <summary>
/// The web configurator's mind: which diff a player gets. Its plan is the served file configurator.json; who takes part in an
/// experiment can be changed while the game runs, and is remembered. Any thread.
/// </summary>
public sealed class Configurator(LocalBackend backend)
{
    private const string PlanFile = "configurator.json";
    private const string AudiencesName = "configurator-audiences";

    public DateTime PlanChanged => backend.Folder.Find(PlanFile) is { } file ? File.GetLastWriteTimeUtc(file) : backend.Now.UtcDateTime;

    /// <exception cref="ArgumentException">The plan has no such experiment.</exception>
    public void SetAudience(string experiment, Audience audience)
    {
        if (!ReadPlan().Experiments.Exists(known => known.Uuid == experiment))
        {
            throw new ArgumentException($"{PlanFile} has no experiment \"{experiment}\".");
        }

        backend.Data.Change<Dictionary<string, string>>(AudiencesName, audiences => audiences[experiment] = audience.ToString());
    }

    /// <summary>
    /// The first experiment that takes the player wins; all others get the group's diff. A player stays in their variant.
    /// </summary>
    /// <param name="seed">From 0 up to 1. The variants' shares lie side by side from 0 on.</param>
    /// <param name="currentDiff">The id of the diff that the player has.</param>
    public JsonObject DiffFor(double seed, bool isTester, string? currentDiff)
    {
        var plan = ReadPlan();
        var audiences = backend.Data.Read<Dictionary<string, string>>(AudiencesName) ?? [];
        foreach (var experiment in plan.Experiments)
        {
            Enum.TryParse<Audience>(audiences.GetValueOrDefault(experiment.Uuid, experiment.Audience), ignoreCase: true, out var audience);
            if ((audience == Audience.Everyone || (audience == Audience.Testers && isTester))
                && (experiment.Variants.Find(variant => variant.Uuid == currentDiff) ?? Draw(experiment.Variants, seed)) is { } variant)
            {
                return Labelled(variant, experiment.Uuid);
            }
        }

        return Labelled(plan.Group, experimentUuid: "");
    }

    private static Variant? Draw(List<Variant> variants, double seed)
    {
        foreach (var variant in variants)
        {
            seed -= variant.Share;
            if (seed < 0)
            {
                return variant;
            }
        }

        return null;
    }

    private static JsonObject Labelled(Variant variant, string experimentUuid)
    {
        var diff = (variant.Diff is { } written ? JsonObject.Create(written) : null) ?? [];
        diff["diffInfo"] = new JsonObject
        {
            ["experimentUuid"] = experimentUuid,
            ["experimentDiffShortId"] = variant.ShortId,
            ["diffUuid"] = variant.Uuid,
            ["groupName"] = variant.Name,
        };
        return diff;
    }

    private Plan ReadPlan() => (backend.Folder.Find(PlanFile) is { } file ? Json.Read<Plan>(File.ReadAllText(file)) : null) ?? new();

    private sealed class Plan
    {
        public Variant Group { get; set; } = new();

        public List<Experiment> Experiments { get; set; } = [];
    }

    private sealed class Experiment
    {
        public string Uuid { get; set; } = "";

        public string Audience { get; set; } = "";

        public List<Variant> Variants { get; set; } = [];
    }

    private sealed class Variant
    {
        public string Uuid { get; set; } = "";

        public string Name { get; set; } = "";

        public string ShortId { get; set; } = "";

        public double Share { get; set; }

        public JsonElement? Diff { get; set; }
    }
}
