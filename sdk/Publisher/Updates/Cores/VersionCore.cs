using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using QMRSMobile;
using VeltEngine.Platform;

namespace Halvor.Plugins.Updates;

/// <summary>
/// Looks on the publisher's server for a newer program, which players get elsewhere, and for patches of the code, which it
/// brings: all or none of them.
/// </summary>
public sealed class VersionCore : IVersionCore
{
    const double MostBytesInSecond = 102_400_000;
    const uint BadSettings = 2;

    readonly CoreNotices notices = new();
    readonly CancellationTokenSource end = new();
    readonly Traffic traffic = new(MostBytesInSecond);
    VersionCallBacks tell = null!;
    VersionSettings settings = null!;
    TaskCompletionSource<bool>? question;
    VERSIONSTAGE stage = VERSIONSTAGE.VS_Porpex_Version;
    long arrived, told = -1, total;

    public uint LastError { get; private set; }

    public bool Init(VersionCallBacks tell, string configuration)
    {
        this.tell = tell;
        if (VersionSettings.Read(configuration) is not { } read)
        {
            LastError = BadSettings;
            return false;
        }
        settings = read;
        return true;
    }

    public bool Check()
    {
        _ = Task.Run(Work);
        return true;
    }

    public bool Answer(bool goOn) => question?.TrySetResult(goOn) == true;

    public void Cancel() => end.Cancel();

    public void Poll()
    {
        notices.Tell();
        if (Interlocked.Read(ref arrived) is var now && now != told && total > 0 && !end.IsCancellationRequested)
        {
            told = now;
            tell.OnProgress(tell.Receiver, (int)stage, (ulong)total, (ulong)Math.Min(now, total));
        }
    }

    public void End()
    {
        end.Cancel();
        notices.End();
    }

    async Task Work()
    {
        try
        {
            await (settings.Task == VersionTask.Program ? FindProgram() : FindCode());
        }
        catch (OperationCanceledException) when (end.IsCancellationRequested)
        {
            // Nobody wants to hear more.
        }
        catch (Exception e)
        {
            var code = LastError = UpdateFault.CodeOf(e);
            notices.Add(() => tell.OnError(tell.Receiver, (int)stage, code));
        }
    }

    async Task FindProgram()
    {
        const uint cannotBeReplaced = 2 << 23 | 2 << 26 | 3 << 20 | 15;
        var answer = await new UpdateSource(settings.Host, "program").Read(settings.Channel.ToString(CultureInfo.InvariantCulture), end.Token);
        var offer = answer == null ? null : Read(answer);
        if (offer == null || !Version.TryParse(offer["version"]?.GetValue<string>(), out var version) || Version.TryParse(settings.Program, out var mine) && version <= mine)
        {
            Tell(settings.Program, false);
            return;
        }
        var store = new JsonObject { ["msg_type"] = "on_get_new_version", ["m_custom_str"] = offer["store"]?.GetValue<string>() }.ToJsonString();
        notices.Add(() => tell.OnActionMsg(tell.Receiver, store));
        if (await Ask(version.ToString(), 0, offer["force"]?.GetValue<bool>() == true))
            throw new UpdateFault(cannotBeReplaced, "A running program is not replaced.");
    }

    static JsonObject Read(byte[] answer)
    {
        try
        {
            return JsonNode.Parse(answer) as JsonObject ?? throw UpdateFault.Unsigned("version");
        }
        catch (JsonException)
        {
            throw UpdateFault.Unsigned("version");
        }
    }

    async Task FindCode()
    {
        var source = new UpdateSource(settings.Host, $"code/{settings.Channel}");
        var folder = new UpdateFolder(settings.Folder, settings.Arriving, source, traffic, settings.MostParts, settings.SmallestPart);
        var list = await source.Read(SignedList.Name, end.Token) is { } bytes ? new SignedList(bytes).OrNewerIn(settings.Folder) : null;
        // Patches are made for one program.
        if (list == null || !settings.Program.StartsWith(list.Program + ".", StringComparison.Ordinal))
        {
            Tell(settings.Program, false);
            return;
        }
        var missing = list.Files.FindAll(file => !folder.Has(file, settings.Task == VersionTask.Check));
        if (missing.Count == 0 && list.IsIn(settings.Folder))
        {
            Tell(list.Version, false);
            return;
        }
        folder.Clean(list);
        var size = missing.Sum(file => file.Size - folder.ArrivedOf(file));
        if (!await Ask(list.Version, size, false))
            return;
        stage = VERSIONSTAGE.VS_SourceDownload;
        total = missing.Sum(file => file.Size);
        var whole = new string[missing.Count];
        await Parallel.ForAsync(0, missing.Count, new ParallelOptions { MaxDegreeOfParallelism = settings.MostTasks, CancellationToken = end.Token },
            async (i, stop) => whole[i] = await folder.Bring(missing[i], count => Interlocked.Add(ref arrived, count), stop));
        for (var i = 0; i < missing.Count; i++)
            folder.Place(missing[i], whole[i]);
        // Files count only with their list.
        folder.Place(list);
        notices.Add(() => tell.OnSuccess(tell.Receiver));
    }

    /// <summary>Waits for the answer, however long the player thinks.</summary>
    Task<bool> Ask(string version, long size, bool isForced)
    {
        question = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Tell(version, true, size, isForced);
        return question.Task;
    }

    void Tell(string version, bool isNewer, long size = 0, bool isForced = false)
    {
        var info = new VERSIONINFO
        {
            isNeedUpdating = isNewer ? (byte)1 : (byte)0,
            isForcedUpdating = isForced ? (byte)1 : (byte)0,
            isNormalVersion = 1,
            newAppVersion = Read(version),
            needDownloadSize = (ulong)size,
            totalDownloadSize = (ulong)size,
            productId = (int)settings.Channel,
        };
        notices.Add(() => tell.OnGetNewVersionInfo(tell.Receiver, info, ""));
    }

    static APPVERSION Read(string version)
    {
        var numbers = version.Split('.').Select(number => ushort.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var read) ? read : (ushort)0).ToArray();
        Array.Resize(ref numbers, 4);
        return new()
        {
            programmeVersion = { MajorVersion_Number = numbers[0], MinorVersion_Number = numbers[1], Revision_Number = numbers[2] },
            dataVersion = { DataVersion = numbers[3] },
        };
    }
}
