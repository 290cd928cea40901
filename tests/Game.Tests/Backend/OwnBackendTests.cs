/*
 * Covers the backend's port, its routes by host and method, the data that it stores and the
 * loopback rule for requests in tests. The storage tests change data through a shelf and read it
 * back, through a second shelf where the disk is meant to answer.
 */
using Engine.Net;
using Microsoft.AspNetCore.Http;
using Simulation;
using HttpRequest = Engine.Net.HttpRequest;

namespace Game.Tests.Backend;

public sealed class OwnBackendTests : BackendTest
{
    [Fact]
    public void Another_process_gets_nothing_from_the_port()
    {
        // Shows that the file is served to the game's own requests, so the refusals below are not
        // about a missing file.
        Assert.True(Get("/big.bin").IsSuccess);
        var address = FormattableString.Invariant($"http://127.0.0.1:{Game.Finish(Backend.PortAsync())}/big.bin");

        var bare = Send(HttpRequest.Get(address));
        var guessing = Send(HttpRequest.Get(address) with { Headers = new() { ["X-Run-Token"] = new string('0', 64) } });

        // A made-up token is answered just like a missing one, with 403 and an empty body.
        Assert.All([bare, guessing], result => Assert.Equal((403, 0), (result.Status, result.Body.Length)));
    }

    /// <summary>
    /// Both routes have the same path and differ in method. The host matches in any case, HEAD is
    /// answered by the GET route without a body, and a method or host without a route gives 404.
    /// </summary>
    [Theory]
    [InlineData("POST", "chat", 200, "sent")]
    [InlineData("GET", "CHAT", 200, "read")]
    [InlineData("HEAD", "chat", 200, "")]
    [InlineData("PUT", "chat", 404, "")]
    [InlineData("POST", "story", 404, "")]
    public void Routes_go_by_host_and_method(string method, string host, int status, string text)
    {
        Backend.Map("send", "POST https://chat.marvane.invalid/messages/*", context => context.Response.WriteAsync("sent"));
        Backend.Map("read", "GET https://chat.marvane.invalid/messages/*", context => context.Response.WriteAsync("read"));

        var result = Send(new HttpRequest($"https://{host}.marvane.invalid/messages/1") { Method = method });

        Assert.Equal((status, text), (result.Status, result.Text));
    }

    /// <summary>
    /// A name with parent folders in it still ends up as a single JSON file in the profile's server
    /// folder.
    /// </summary>
    [Theory]
    [InlineData("saves")]
    [InlineData("../../secret")]
    public void Data_outlives_the_run_and_stays_in_the_profile(string name)
    {
        Backend.Data.Change<List<int>>(name, days => days.Add(1));
        Backend.Data.Change<List<int>>(name, days => days.Add(2));

        // A new shelf has no memory of the changes, so it has to find them on disk. The second
        // change added to the list of the first, hence both days.
        Assert.Equal([1, 2], new Shelf("server").Read<List<int>>(name));
        Assert.Single(Directory.GetFiles(Path.Combine(Root, "profile", "server"), "*.json"));

        Backend.Data.Delete(name);
        Assert.Null(new Shelf("server").Read<List<int>>(name));
    }

    [Fact]
    public void Data_that_the_disk_refuses_lasts_for_the_run()
    {
        // A file in place of the folder refuses writes as a read-only disk does.
        File.WriteAllText(Path.Combine(Root, "profile", "blocked"), "");
        var shelf = new Shelf("blocked");

        shelf.Change<List<int>>("saves", days => days.Add(1));

        // Reads from the same shelf, which keeps the list in memory although it could not be
        // written.
        Assert.Equal([1], shelf.Read<List<int>>("saves"));
    }

    /// <summary>
    /// The address belongs to a range reserved for documentation. The error text is checked too,
    /// because an ordinary failed connection would give the same outcome.
    /// </summary>
    [Fact]
    public void No_request_of_a_test_leaves_loopback()
    {
        var result = Send(HttpRequest.Get("https://192.0.2.1/"));

        Assert.Equal(HttpOutcome.ConnectionError, result.Outcome);
        Assert.Contains("stays on loopback", result.Error, StringComparison.Ordinal);
    }
}
