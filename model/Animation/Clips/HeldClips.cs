/*
 * Holds one list of clips lent by ZAnimClipManager. Load picks the usable names, and Take gives
 * back the former list before it fetches the new one. Cancelling ends quietly and other errors are
 * logged, so Load does not pass them on to its caller.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Those of bodies that are objects of the scene.</summary>
sealed class HeldClips : IHeldClips
{
    ZCancelSource? source;
    ZList<AnimationClip>? clips;
    /// <summary>
    /// The number of the latest load, by which an older one can tell that it was overtaken.
    /// </summary>
    int loads;

    public int Count => clips?.Count ?? 0;

    public async VeltTask Load(IEnumerable<string?>? names)
    {
        var wanted = ZList<string>.Rent();
        try
        {
            foreach (var name in names ?? [])
                if (!string.IsNullOrEmpty(name))
                    wanted.Add(name);
            if (wanted.Count > 0)
                await Take(wanted);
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
            ZList.Return(ref wanted!);
        }
    }

    async VeltTask Take(ZList<string> names)
    {
        Clear();
        var turn = ++loads;
        source = ZCancelSource.Rent();
        var loaded = ZList<AnimationClip>.Rent(names.Count);
        try
        {
            await ZAnimClipManager.Instance.PreloadClips(names, loaded, source);
            (clips, loaded) = (loaded, null!);
        }
        finally
        {
            ZList.Return(ref loaded!);
            // If load 2 starts while load 1 is waiting, load 1 sees 1 against 2 and leaves the
            // source of load 2 alone.
            if (turn == loads)
                Cancel();
        }
    }

    public void Cancel() => ZCancelSource.Return(ref source);

    public void Clear()
    {
        Cancel();
        ZAnimClips.Return(ref clips);
    }
}
