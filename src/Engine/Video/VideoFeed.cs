using System.Collections.Concurrent;

namespace Engine.Video;

/// <summary>Keeps a few pictures of one file decoded ahead. The main thread takes them, and never waits for one.</summary>
internal sealed class VideoFeed(string path) : IDisposable
{
    private const int FramesAhead = 8;

    private readonly ConcurrentQueue<VideoFrame> _ready = new();

    // Guards the two flags, which say whose job it is to close the reader.
    private readonly Lock _gate = new();
    private bool _isWorking;
    private bool _isDisposed;

    private VideoReader? _reader;
    private volatile bool _hasReadAll;

    /// <summary>In seconds; 0 until the file is open.</summary>
    public double Duration => _reader?.Duration ?? 0;

    /// <summary>Why no more pictures come, if that isn't the file's end.</summary>
    public string? Failure { get; private set; }

    public bool IsUsedUp => _hasReadAll && _ready.IsEmpty;

    /// <summary>The decoder is behind.</summary>
    public bool IsStarved => !_hasReadAll && _ready.IsEmpty;

    /// <summary>The newest picture that is due; those before it are dropped.</summary>
    public VideoFrame? Take(double time)
    {
        VideoFrame? due = null;
        while (_ready.TryPeek(out var next) && next.Time <= time && _ready.TryDequeue(out next))
        {
            due?.Picture.Dispose();
            due = next;
        }

        lock (_gate)
        {
            if (!_isWorking && !_hasReadAll && _ready.Count <= FramesAhead / 2)
            {
                _isWorking = true;
                BackgroundWork.Run(Refill).Forget();
            }
        }

        return due;
    }

    public void Dispose()
    {
        lock (_gate)
        {
            _isDisposed = true;
            CloseIfIdle();
        }
    }

    private void Refill()
    {
        try
        {
            _reader ??= new VideoReader(path);
            while (!_hasReadAll && _ready.Count < FramesAhead)
            {
                if (_reader.Next() is { } frame)
                {
                    _ready.Enqueue(frame);
                }
                else
                {
                    _hasReadAll = true;
                }
            }
        }
        catch (Exception failure) when (failure
            is InvalidDataException or IOException or UnauthorizedAccessException or NotSupportedException or ArgumentException)
        {
            Failure = failure.Message;
            _hasReadAll = true;
        }
        finally
        {
            lock (_gate)
            {
                _isWorking = false;
                CloseIfIdle();
            }
        }
    }

    private void CloseIfIdle()
    {
        if (!_isDisposed || _isWorking)
        {
            return;
        }

        _reader?.Dispose();
        while (_ready.TryDequeue(out var frame))
        {
            frame.Picture.Dispose();
        }
    }
}
