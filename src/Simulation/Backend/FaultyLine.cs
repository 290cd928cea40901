/*
 * Takes each request through a Passage, which waits or throws as the fault board demands, then
 * readdresses it to the loopback server and sends it over the given network. The answer's body is
 * wrapped in a FaultyBody that shares this Passage, so a fault set during a download is felt by
 * later reads, and delays count from the request's start.
 */
using System.Net;
using Engine.Net;
using Engine.Runtime;

namespace Simulation.Backend;

/// <summary>
/// Carries requests to the loopback server and plays the faults on the way. They are played here, in the request's own flow,
/// because only here a request that is held up can be told from one that is working, which a test's clock depends on.
/// </summary>
internal sealed class FaultyLine(
    LoopbackServer server, IHttpDestination network, FaultBoard faults, Func<string, string, string, string> noteRequest,
    TimeProvider clock)
    : IHttpDestination
{
    public async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        var address = request.RequestUri ?? throw new ArgumentException("The request has no address.", nameof(request));
        var path = Uri.UnescapeDataString(address.AbsolutePath);
        var passage = new Passage(faults, noteRequest(request.Method.Method, address.Host, path), path, clock);
        // Offline throws here, and a status fault is answered on the spot, so in neither case does
        // the server see the request.
        if (await passage.BeforeAnswerAsync(token) is { Kind: FaultKind.Status, Amount: var status })
        {
            return new HttpResponseMessage((HttpStatusCode)status) { Headers = { Date = GameClock.SteadyUtc } };
        }

        server.Admit(request);
        // Keeps the game's host name, by which the server finds the route, before the address
        // turns into 127.0.0.1.
        request.Headers.Host = address.Authority;
        request.RequestUri = new UriBuilder(address) { Scheme = "http", Host = "127.0.0.1", Port = await server.PortAsync() }.Uri;
        var response = await network.SendAsync(request, token);
        var content = response.Content;
        response.Content =
            new StreamContent(new FaultyBody(await content.ReadAsStreamAsync(token), content.Headers.ContentLength ?? 0, passage));
        // The new content starts without headers, so type and length must be carried over.
        foreach (var (name, values) in content.Headers.NonValidated)
        {
            response.Content.Headers.TryAddWithoutValidation(name, values);
        }

        return response;
    }

    private sealed class FaultyBody(Stream body, long length, Passage passage) : Stream
    {
        private long _position;

        public override bool CanRead => true;

        public override bool CanSeek => false;

        public override bool CanWrite => false;

        public override long Length => throw new NotSupportedException();

        public override long Position
        {
            get => _position;
            set => throw new NotSupportedException();
        }

        public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
        {
            // Without a Content-Length this is 0, and the whole body counts as the second half.
            var half = length / 2;
            var fault = await passage.BeforeReadAsync(isPastHalf: _position >= half, cancellationToken);
            // A limited read takes a tenth of a second's worth, 103 bytes at 1024 a second. The
            // half faults cut a read at the middle: of 1000 bytes, one at 450 gets at most 50, so
            // no read straddles it.
            var most = fault.Kind switch
            {
                FaultKind.SpeedLimit => (long)Math.Ceiling(fault.Amount / 10),
                FaultKind.StalledAtHalf or FaultKind.BrokenBody when _position < half => half - _position,
                _ => buffer.Length,
            };
            var count = await body.ReadAsync(buffer[..(int)Math.Min(most, buffer.Length)], cancellationToken);
            // Only the bytes just read are overwritten, so the body keeps its length.
            if (fault.Kind == FaultKind.BrokenBody && _position >= half)
            {
                buffer.Span[..count].Fill((byte)'?');
            }

            _position += count;
            // Under a speed limit this sets when the next read may start, by the bytes that really
            // came.
            passage.NoteRead(fault, count);
            return count;
        }

        public override int Read(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

        public override void SetLength(long value) => throw new NotSupportedException();

        public override void Flush()
        {
        }

        protected override void Dispose(bool disposing)
        {
            // The response now owns only the wrapper, so the server's stream is closed through it.
            body.Dispose();
            base.Dispose(disposing);
        }
    }
}
