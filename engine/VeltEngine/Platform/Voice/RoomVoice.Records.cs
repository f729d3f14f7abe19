/*
 * Records spoken messages to files, plays them back, and sends files and player reports to the
 * server over HTTP. Recording and playing belong to the worker thread: public methods queue
 * orders, Speak passes each encoded packet to Record, and Hear lets PlayRecord add one frame at a
 * time to what is heard. Uploads, downloads and reports run as tasks of their own beside it.
 * Outcomes are queued with Tell and reach the listeners at the next poll.
 */
using VeltEngine;
using static nimbra_voice.NimbraVoiceCode;

namespace nimbra_voice;

// Messages that are spoken now and heard later. They lie on the server that also carries the rooms.
partial class RoomVoice
{
    /// <summary>
    /// Counted in packets: 50 of 20 ms make a second, so 3000 make one minute.
    /// </summary>
    const int LongestRecord = 60 * 50;
    const NimbraVoiceCode NotUploaded = (NimbraVoiceCode)12294, NotDownloaded = (NimbraVoiceCode)12296, NotPlayed = (NimbraVoiceCode)12298, NotReported = (NimbraVoiceCode)24578;

    /// <summary>
    /// From here to played, the worker alone touches these fields, in orders and in its loop, so
    /// they need no lock.
    /// </summary>
    FileStream? recording;
    int recorded;
    List<ReadOnlyMemory<byte>>? playing;
    Sonvex.OpusDecoder? player;
    string playedPath = "";
    int played;

    /// <summary>The same machine and port, for what is no stream.</summary>
    string Address => $"{(server.IsLoopback ? "http" : "https")}://{server.Authority}/voice/";

    public int RSTSStartRecording(SpeechLanguageType source, SpeechLanguageType[] targets, int count, SpeechTranslateType kind, int timeout, string path, string sourceText) =>
        Order(() =>
        {
            // An earlier recording is closed before the new file is created, as both may have the
            // same path. The microphone opens even when the player has switched his own off; Speak
            // keeps it while recording is set and sends nothing to the rooms.
            EndRecording();
            OpenMicrophone();
            (recording, recorded) = (VoiceRecord.Create(path), 0);
        });

    /// <summary>Returns when the file is whole.</summary>
    public int RSTSStopRecording()
    {
        // Without a worker nobody would carry out the order, and the wait below would not end.
        if (thread is not { } worker)
            return Refused;
        string? path = null;
        using var isWritten = new ManualResetEventSlim();
        Order(() =>
        {
            path = EndRecording();
            isWritten.Set();
        });
        // Waits in steps of 10 ms, so that it also ends when the worker stops before it takes the
        // order.
        while (!isWritten.Wait(PauseMs) && worker.IsAlive) { }
        // Null means that nothing was being recorded, that a write or the closing failed, or that
        // the worker ended first.
        if (path == null)
            return Refused;
        // Nobody writes down what was said, but callers wait for the text.
        return Tell(() => OnRSTS?.Invoke(VX_ON_ST_SUCC, (int)SpeechLanguageType.SPEECH_LANGUAGE_EN, (int)SpeechLanguageType.SPEECH_LANGUAGE_EN, "", "", "", 0, path));
    }

    /// <summary>
    /// Answers through the first element of each array, so both need room for one. A missing file
    /// has 0 bytes.
    /// </summary>
    public int GetFileParam(string path, int[] bytes, float[] seconds)
    {
        bytes[0] = File.Exists(path) ? (int)new FileInfo(path).Length : 0;
        seconds[0] = VoiceRecord.SecondsOf(path);
        return Done;
    }

    public int UploadRecordedFile(string path, int timeout)
    {
        if (!File.Exists(path))
            return Refused;
        Upload(path, timeout).Forget();
        return Done;
    }

    public int DownloadRecordedFile(string id, string path, int timeout)
    {
        Download(id, path, timeout).Forget();
        return Done;
    }

    public int PlayRecordedFile(string path)
    {
        // The file is read and taken apart on the caller's thread, so one that is no record is
        // refused at once and does not stop what is playing.
        if (!File.Exists(path) || VoiceRecord.Read(File.ReadAllBytes(path)) is not { } packets)
            return Refused;
        return Order(() =>
        {
            // What still plays is ended first, while playedPath is its own. The decoder is new
            // because Opus carries state from packet to packet.
            EndPlaying(NotPlayed);
            (playing, playedPath, played, player) = (packets, path, 0, new(1));
        });
    }

    public int StopPlayFile() => Order(() => EndPlaying(VX_ON_PLAYFILE_DONE));

    public int ReportPlayer(string[]? openIds, int count, string info)
    {
        // The length of openIds decides, not count.
        if (openIds is not { Length: > 0 })
            return Refused;
        Report(string.Join(',', openIds), info).Forget();
        return Done;
    }

    void Record(ReadOnlySpan<byte> spoken)
    {
        // Packets 0 to 2999 are written and later ones dropped. The file stays open until the
        // recording is ended.
        if (recording == null || recorded++ >= LongestRecord)
            return;
        try
        {
            VoiceRecord.Write(recording, spoken);
        }
        catch (Exception)
        {
            // The disk is full. Its end tells so.
            EndRecording();
        }
    }

    /// <returns>its file; null when there is none that is whole</returns>
    string? EndRecording()
    {
        // The field is cleared before closing: closing may still write and fail, and then no
        // broken recording must remain for Record to go on with.
        var ended = recording;
        recording = null;
        try
        {
            ended?.Dispose();
            return ended?.Name;
        }
        catch (Exception e)
        {
            MainThread.Report(e);
            return null;
        }
    }

    bool PlayRecord(Span<float> sum)
    {
        if (playing == null)
            return false;
        // The end is told one call after the last packet. With two packets, calls one and two
        // return true, and the third ends the message and returns false.
        if (played == playing.Count)
        {
            EndPlaying(VX_ON_PLAYFILE_DONE);
            return false;
        }
        Span<float> one = stackalloc float[SpeechMixer.Frame];
        player!.Decode(playing[played++].Span, one);
        for (var i = 0; i < one.Length; i++)
            sum[i] += one[i];
        return true;
    }

    void EndPlaying(NimbraVoiceCode code)
    {
        if (playing == null)
            return;
        // Copied, because the notice runs at the poll, when playedPath may already name another
        // message.
        var path = playedPath;
        playing = null;
        Tell(() => OnPlayRecordFilComplete?.Invoke(code, path));
    }

    async VeltTask Upload(string path, int timeout)
    {
        using var request = Ask(WebRequest.Post(Address + "records", File.ReadAllBytes(path), "application/octet-stream"), timeout);
        await request.Send();
        // On success the body of the answer is the id under which the file can be fetched again.
        var (isDone, id) = (request.Result == WebResult.Success, request.Text);
        Tell(() => OnUploadReccordFileComplete?.Invoke(isDone ? VX_ON_UPLOAD_RECORD_DONE : NotUploaded, path, isDone ? id : ""));
    }

    async VeltTask Download(string id, string path, int timeout)
    {
        using var request = Ask(WebRequest.Get($"{Address}records/{Uri.EscapeDataString(id)}"), timeout);
        await request.Send();
        // What arrived must read as a record before it may replace a file at the path.
        var isDone = request.Result == WebResult.Success && VoiceRecord.Read(request.Data) != null;
        if (isDone)
        {
            // A part of a message never bears its name.
            File.WriteAllBytes(path + ".part", request.Data);
            File.Move(path + ".part", path, true);
        }
        Tell(() => OnDownloadRecordFileComplete?.Invoke(isDone ? VX_ON_DOWNLOAD_RECORD_DONE : NotDownloaded, path, id));
    }

    async VeltTask Report(string players, string info)
    {
        using var request = Ask(WebRequest.Post($"{Address}reports?players={Uri.EscapeDataString(players)}", System.Text.Encoding.UTF8.GetBytes(info), "text/plain"), 5000);
        await request.Send();
        var isDone = request.Result == WebResult.Success;
        Tell(() => OnReportPlayer?.Invoke(isDone ? VX_ON_REPORT_SUCC : NotReported, info));
    }

    /// <summary>
    /// Turns milliseconds into whole seconds, rounded up so that a short timeout does not become 0:
    /// 1 gives 1, 1500 gives 2, 5000 gives 5. Redirects are off, so the open id in the header goes
    /// to no other address.
    /// </summary>
    WebRequest Ask(WebRequest request, int timeout)
    {
        (request.Timeout, request.MaxBytes, request.FollowRedirects) = ((timeout + 999) / 1000, VoiceRecord.Longest, false);
        request.SetHeader("Voice-Player", openId);
        return request;
    }
}
