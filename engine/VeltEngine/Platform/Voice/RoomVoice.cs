using System.Collections.Concurrent;
using SDL;
using VeltEngine;
using static nimbra_voice.NimbraVoiceCode;

namespace nimbra_voice;

/// <summary>
/// Carries speech between players by way of a server. Microphone, line and loudspeakers have a thread of their own, so nobody
/// breaks off while the game loads something; all that is told waits for the poll.
/// </summary>
public sealed partial class RoomVoice : INimbraVoice, IDisposable
{
    const int Done = 0, Refused = 1, PauseMs = 10;

    readonly ConcurrentQueue<Action> notices = new(), orders = new();
    readonly AutoResetEvent wake = new(false);
    Thread? thread;
    string openId = "";
    volatile bool isOver;

    public event Action<NimbraVoiceCode, string, int>? OnJoinRoomComplete;
    public event Action<NimbraVoiceCode, string, int>? OnQuitRoomComplete;
    public event Action<NimbraVoiceCode, string, int, string>? OnRoomMemberInfo;
    public event Action<NimbraVoiceCode, int, int, string, string, string, int, string>? OnRSTS;
    public event Action<NimbraVoiceCode>? OnApplyMessageKeyComplete;
    public event Action<NimbraVoiceCode, string, string>? OnUploadReccordFileComplete;
    public event Action<NimbraVoiceCode, string, string>? OnDownloadRecordFileComplete;
    public event Action<NimbraVoiceCode, string>? OnPlayRecordFilComplete;
    public event Action<NimbraVoiceCode, string>? OnReportPlayer;
    public event Action<NimbraVoiceEvent, string>? OnEvent;
    public event Action<int>? OnMicState;
    public event Action<NimbraVoiceCode, string, int>? OnStatusUpdate;

    // Nobody writes down what is said.
    public event Action<NimbraVoiceCode, string, string, string>? OnSTTReport { add { } remove { } }

    /// <param name="openId">Proves to the server who speaks.</param>
    public int SetAppInfo(string id, string key, string openId)
    {
        this.openId = openId;
        return Done;
    }

    public int Init()
    {
        if (thread != null)
            return Done;
        SDL3.SDL_SetMainReady();
        SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        thread = new(Work) { IsBackground = true, Name = "voice" };
        thread.Start();
        return Done;
    }

    public void Dispose()
    {
        isOver = true;
        wake.Set();
        if (thread == null)
            return;
        thread.Join();
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        thread = null;
    }

    public int Poll()
    {
        for (var left = notices.Count; left > 0 && notices.TryDequeue(out var notice); left--)
            notice();
        return Done;
    }

    public int ApplyMessageKey(int timeout) => Tell(() => OnApplyMessageKeyComplete?.Invoke(VX_ON_MESSAGE_KEY_APPLIED_SUCC));

    // One engine serves all modes. Two windows may lie side by side: who looks at the other one still hears and speaks.
    public int SetMode(NimbraVoiceMode mode) => Done;
    public int Pause() => Done;
    public int Resume() => Done;
    public int EnableMultiRoom(bool on) => Done;

    // Nobody listens in on players, so nothing is kept for reports either.
    public int EnableCivilVoice(bool on) => Done;
    public int EnableCivilFile(bool on) => Done;
    public int EnableReportALLAbroad(bool on) => Done;
    public int SetReportBufferTime(int seconds) => Done;

    int Tell(Action notice)
    {
        notices.Enqueue(notice);
        return Done;
    }

    int Order(Action order)
    {
        orders.Enqueue(order);
        wake.Set();
        return Done;
    }

    void Work()
    {
        while (!isOver)
        {
            try
            {
                while (orders.TryDequeue(out var order))
                    order();
                if (rooms.Count == 0 && recording == null && playing == null)
                {
                    CloseDevices();
                    wake.WaitOne();
                    continue;
                }
                Receive();
                Speak();
                Hear();
                KeepRooms();
            }
            catch (Exception e)
            {
                // Whatever a device, the disk or the line does, the others go on.
                MainThread.Report(e);
            }
            wake.WaitOne(PauseMs);
        }
        foreach (var room in rooms)
            Leave(room);
        CloseDevices();
        EndRecording();
        line?.Dispose();
    }
}
