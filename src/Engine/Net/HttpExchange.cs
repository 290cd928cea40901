/*
 * Carries one HTTP request through its redirects to an HttpResult. RunAsync wraps ExchangeAsync,
 * which composes and sends a message per hop and gives the last response to ReceiveAsync, for
 * memory or a file. _answer gathers what is known so far, so a failure halfway through the body
 * still reports status and headers. The waits share _stop, which joins the caller's token, the
 * session's and the two limits; a limit ends in a result, the other two in an exception. An
 * instance serves one run, since RunAsync disposes the token sources.
 */
using System.Net;
using Engine.Storage;

namespace Engine.Net;

/// <summary>One request from its first byte to its last.</summary>
internal sealed class HttpExchange
{
    /// <summary>
    /// The first request is not counted: the 33rd answer may still be final, but if it redirects
    /// too, the exchange fails.
    /// </summary>
    private const int MostRedirects = 32;

    // A server could otherwise fill the memory, or the disk that the saves need.
    private const long LargestBody = 64 << 20;
    private const long LargestFile = 256 << 20;

    private readonly HttpRequest _request;
    private readonly HostMap.Routes _routes;
    private readonly CancellationTokenSource _timeLimit;
    private readonly CancellationTokenSource _silence;
    private readonly CancellationTokenSource _stop;
    private HttpResult _answer = new(HttpOutcome.Success);

    /// <summary>
    /// Both limits start here, so the wait for a worker counts. The silence limit is first renewed
    /// in CopyAsync and thus spans all hops up to the last one's headers.
    /// </summary>
    public HttpExchange(HttpRequest request, HostMap.Routes routes, CancellationToken caller, CancellationToken session)
    {
        _request = request;
        _routes = routes;
        _timeLimit = new CancellationTokenSource(Limit(request.TimeLimit), GameClock.Waking);
        _silence = new CancellationTokenSource(Limit(request.SilenceLimit), GameClock.Waking);
        _stop = CancellationTokenSource.CreateLinkedTokenSource(caller, session, _timeLimit.Token, _silence.Token);
    }

    public async Task<HttpResult> RunAsync()
    {
        try
        {
            await ExchangeAsync();
            return _answer;
        }
        catch (Exception) when (_timeLimit.IsCancellationRequested || _silence.IsCancellationRequested)
        {
            // Handled before the general catch, because a limit also cancels _stop and would pass
            // for the caller's cancellation there. The filter asks the limits and not the
            // exception, whose type can vary.
            return _answer with { Outcome = HttpOutcome.TimedOut, Error = "The request timed out." };
        }
        catch (Exception failure)
        {
            // With the limits ruled out, a cancelled _stop means the caller or the session, and
            // that is thrown instead of returned.
            _stop.Token.ThrowIfCancellationRequested();
            var isConnection = failure is HttpRequestException or HttpIOException or { InnerException: System.Net.Sockets.SocketException };
            var outcome = isConnection ? HttpOutcome.ConnectionError : HttpOutcome.OtherError;
            return _answer with { Outcome = outcome, Error = failure.Message, Cause = failure };
        }
        finally
        {
            _stop.Dispose();
            _timeLimit.Dispose();
            _silence.Dispose();
        }
    }

    /// <summary>
    /// Zero, a negative number or NaN means no limit.
    /// </summary>
    private static TimeSpan Limit(double seconds) => seconds > 0 ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan;

    /// <summary>
    /// NonValidated gives the values as received, without parsing them. A name in both sets keeps
    /// the response's value; without DistinctBy, ToDictionary would throw.
    /// </summary>
    private static Dictionary<string, string> HeadersOf(HttpResponseMessage response) =>
        response.Headers.NonValidated.Concat(response.Content.Headers.NonValidated)
            .DistinctBy(header => header.Key, StringComparer.OrdinalIgnoreCase)
            .ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase);

    // Redirects are followed here and not by the sockets, so that every hop goes through the host map.
    private async Task ExchangeAsync()
    {
        var first = new Uri(_request.Url, UriKind.Absolute);
        var address = first;
        var method = _request.Method;
        for (var hops = 0; hops <= MostRedirects; hops++)
        {
            using var message = Compose(address, method, isFirstHost: address.Host == first.Host);
            using var response = await _routes.For(address).SendAsync(message, _stop.Token);
            var status = (int)response.StatusCode;
            var headers = HeadersOf(response);
            // When redirects are followed, one without a Location ends here too, and ReceiveAsync
            // makes it a StatusError.
            if (!_request.FollowRedirects || status is not (301 or 302 or 303 or 307 or 308)
                || !headers.TryGetValue("Location", out var next))
            {
                _answer = new HttpResult(HttpOutcome.Success) { Status = status, Headers = headers };
                await ReceiveAsync(response);
                return;
            }

            address = new Uri(address, next);
            // 301 to 303 turn a POST into a GET, which Compose then sends without the body; 307
            // and 308 repeat method and body.
            method = status < 307 && method != "HEAD" ? "GET" : method;
        }

        throw new ProtocolViolationException("The request was redirected too often.");
    }

    private HttpRequestMessage Compose(Uri address, string method, bool isFirstHost)
    {
        // Checked for each hop, since a redirect can name another scheme.
        if (address.Scheme is not ("http" or "https"))
        {
            throw new UriFormatException($"\"{address.Scheme}\" addresses can't be requested.");
        }

        // TryAddWithoutValidation below wouldn't refuse these. A missing content type counts as
        // empty and passes.
        if (_request.Headers.Values.Append(_request.ContentType).Any(static value => value.AsSpan().ContainsAny('\r', '\n')))
        {
            throw new FormatException("A header's value has a line break, which would begin another header.");
        }

        var message = new HttpRequestMessage(HttpMethod.Parse(method), address);
        if (_request.Body is { } body && method == _request.Method)
        {
            message.Content = new ByteArrayContent(body);
            if (_request.ContentType is { } type)
            {
                message.Content.Headers.TryAddWithoutValidation("Content-Type", type);
            }
        }

        // A caller's headers may carry a key, which is not for a host that a redirect names.
        foreach (var (name, value) in isFirstHost ? _request.Headers : [])
        {
            // The message's own headers refuse those that belong to a body, such as Content-Type.
            // These go to the content, replacing the one set above, and are dropped if there is no
            // body.
            if (!message.Headers.TryAddWithoutValidation(name, value) && message.Content is { } content)
            {
                content.Headers.Remove(name);
                content.Headers.TryAddWithoutValidation(name, value);
            }
        }

        return message;
    }

    private async Task ReceiveAsync(HttpResponseMessage response)
    {
        // A redirect is an answer only to a caller who wants to follow it themselves, and never a file's content.
        var isWantedRedirect = _answer.Status / 100 == 3 && _request is { FollowRedirects: false, ToFile: null };
        if (_answer.Status / 100 != 2 && !isWantedRedirect)
        {
            // The body is still read below, into memory even if a file was asked for, so the
            // caller gets the server's explanation and nothing is saved.
            _answer = _answer with { Outcome = HttpOutcome.StatusError, Error = $"HTTP {_answer.Status} {response.ReasonPhrase}" };
        }
        else if (_request.ToFile is { } path)
        {
            await SaveAsync(response.Content, path);
            return;
        }

        using var memory = new MemoryStream();
        await CopyAsync(response.Content, LargestBody, bytes => memory.Write(bytes.Span));
        _answer = _answer with { Body = memory.ToArray() };
    }

    private async Task SaveAsync(HttpContent content, string path)
    {
        // A unique name keeps two downloads to one path from writing into the same draft.
        var draft = $"{path}.{Guid.NewGuid():N}.part";
        try
        {
            using (var file = Files.Create(draft))
            {
                await CopyAsync(content, LargestFile, bytes => Files.Writing(path, () => file.Write(bytes.Span)));
            }

            // Comes after the inner block, so that the draft is complete and closed.
            Files.ReplaceFile(path, draft);
        }
        catch (Exception) when (File.Exists(draft))
        {
            File.Delete(draft);
            throw;
        }
    }

    private async Task CopyAsync(HttpContent content, long limit, Action<ReadOnlyMemory<byte>> write)
    {
        var total = content.Headers.ContentLength ?? 0;
        var buffer = new byte[64 * 1024];
        await using var body = await content.ReadAsStreamAsync(_stop.Token);
        for (var received = 0L; ;)
        {
            // The total is 0 for an unknown length. A declared excess is refused before the first
            // read, an undeclared one after at most one buffer too many.
            if (Math.Max(received, total) > limit)
            {
                throw new IOException("The answer is too long.");
            }

            _request.Progress?.Invoke(new ByteProgress(received, total));
            _silence.CancelAfter(Limit(_request.SilenceLimit));
            var count = await body.ReadAsync(buffer, _stop.Token);
            if (count == 0)
            {
                return;
            }

            // The buffer is used again for the next read, so write must be done with the bytes
            // when it returns.
            write(buffer.AsMemory(0, count));
            received += count;
        }
    }
}
