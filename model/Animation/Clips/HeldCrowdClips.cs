/*
 * Holds crowd clips by their hashes. Load releases the former set, begins a turn and keeps the
 * result only if that turn is not over when the clips arrive.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Those of bodies of the crowd.</summary>
sealed class HeldCrowdClips : IHeldClips
{
    readonly LoadTurns loads = new();
    Hash128[] clips = [];

    public async VeltTask Load(IEnumerable<string?>? names)
    {
        string[] wanted = [.. (names ?? []).OfType<string>().Where(name => name != "")];
        // Returning before Clear is what leaves the held clips untouched when no usable name is
        // given.
        if (wanted.Length == 0)
            return;
        Clear();
        var turn = loads.Begin();
        try
        {
            var loaded = await ECSModelResourceManager.LoadBatchClips(wanted, turn.Source, true);
            // Clips that come too late are released at once, since nothing would keep their
            // hashes.
            if (turn.IsOver)
                Release(loaded);
            else
                clips = loaded;
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            loads.End(turn);
        }
    }

    public void Cancel() => loads.End();

    public void Clear()
    {
        Cancel();
        Release(clips);
        // Replaced after the release, so that a second Clear releases nothing twice.
        clips = [];
    }

    public static void Release(IEnumerable<Hash128> clips)
    {
        foreach (var clip in clips)
            ECSModelResourceManager.ReleaseClip(clip);
    }
}
