/*
 * Checks a JSON GET request against the local backend: a template parameter fills the path, the
 * answer becomes a record, and a second send reuses the first result.
 */
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.WaterfallSource.ApiConnector.Networking;
using Microsoft.AspNetCore.Http;
using Rig.Backend;

namespace Game.Tests.CrossPromo;

public sealed class ApiRequestTests
{
    [Theory]
    [InlineData("app", "text/plain", 200)]
    [InlineData("other", null, 404)]
    public void A_request_fills_its_route_reads_its_record_and_is_sent_once(string product, string? echoed, long status)
    {
        using var run = new PromoRun();
        // The route answers with the Accept header it received, so the echoed value proves that
        // the header went out. The path ending in app exists here; the one ending in other gets
        // 404 and no record.
        run.Game.Backend.Map(
            "list", "/api/Whitelists/app", context => context.Response.WriteAsync($$"""{"adUnit":"{{context.Request.Headers.Accept}}"}"""));
        var route = new Route("api/Whitelists/{productId}", new() { ["{productId}"] = product });
        var request = new JsonApiGetRequest<SelectorData>("https://any.invalid", route, new() { ["accept"] = "text/plain" });

        var first = run.Game.Finish(request.SendAsync());
        var second = "not called";
        request.Send((SelectorData? data) => second = data?.adUnit);

        Assert.Equal((echoed, echoed, status), (first?.adUnit, second, request.ResponseCode));
        Assert.Single(run.Game.Backend.Requests, line => line.Contains("Whitelists", StringComparison.Ordinal));
    }
}
