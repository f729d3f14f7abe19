/*
 * Drives the mouth of a speaking model from a component that holds a fake duration, the address of
 * a baked file, or both. A change of that component releases the old file and may start
 * loadBakeData, which leaves the loaded file in the component. checkMouthAuto tells whether the
 * speech still runs and for how long it has; getMouthIndex turns that time into a shape, through
 * getLipBakeData if there is an address. BakeDataEnd links the two: once it is set the reader
 * answers with a closed mouth, and checkMouthAuto can clear the data.
 */
using System.Buffers.Binary;
using Cutscene;
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.Utility.Localization;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// Mouths of those who speak: as files say that were made from their voices, or just opening and closing for a while.
partial class ModelActionEmoteSystem
{
    const string LipPath = "bin/lipsync/";

    /// <summary>Of a time in seconds, big-endian, and the shape of the mouth from then on.</summary>
    const int LipRecord = 5;

    static void onLipDataChanged(ZModel model)
    {
        ref var lips = ref model.PureComponents.Get<ModelAttrLipDataComponent>();
        if (IsSilent(lips))
        {
            lips.Dispose();
            return;
        }
        lips.OpenMouthAuto = true;
        Release(ref lips);
        checkLipData(model);
    }

    static void checkLipData(ZModel model)
    {
        // BakeDataLoaded is set when loading begins, not when it is done, so a second call during
        // the wait starts nothing.
        if (model.PureComponents.Has<ModelAttrLipDataComponent>() && model.PureComponents.Get<ModelAttrLipDataComponent>() is { BakeDataLoaded: false, BakeDataAddr.Length: > 0 })
            loadBakeData(model).Forget();
    }

    static async VeltTask loadBakeData(ZModel model)
    {
        var source = ZCancelSource.Rent();
        var address = Begin(model, source);
        if (address == null)
            return;
        try
        {
            var file = await ZResLoader.Instance.LoadAssetAsync<LoadedText>(address, source.CreateToken());
            // The component is fetched anew because a ref cannot live across the await and the
            // speech may have changed meanwhile. Another CancelSource means that a later Begin
            // took over, so this file goes back instead of replacing the newer one.
            ref var lips = ref model.PureComponents.Get<ModelAttrLipDataComponent>();
            if (lips.CancelSource == source)
                (lips.BakeData, lips.BakeDataEnd) = (file, file == null);
            else
                ZResLoader.Instance.ReleaseAsset(ref file);
        }
        catch (ZCancelException)
        {
        }
    }

    /// <returns>null if there is no such file</returns>
    static string? Begin(ZModel model, ZCancelSource source)
    {
        ref var lips = ref model.PureComponents.Get<ModelAttrLipDataComponent>();
        ZCancelSource.Return(ref lips.CancelSource);
        Release(ref lips);
        (lips.BakeDataLoaded, lips.CancelSource) = (true, source);
        var (languages, voice) = (ZGlobalMgr<Global>.Instance.LipLang, LocalizationMgr.Instance.GetCurrentLanguageVoice());
        // The unsigned comparison also catches a negative voice: with two languages, 1 takes the
        // second, while 2 or -1 take the first.
        var language = languages.Length == 0 ? "" : languages[(uint)voice < (uint)languages.Length ? voice : 0];
        var address = LipPath + language + "/" + lips.BakeDataAddr!.ToLowerInvariant();
        if (ZResLoader.Instance.ExistAsset<LoadedText>(address))
            return address;
        ZDebug.LogError("口型数据不存在 addr:{0}", lips.BakeDataAddr);
        // Counts the speech as over, or checkMouthAuto would go on waiting for a file that is not
        // there.
        lips.BakeDataEnd = true;
        return null;
    }

    /// <summary>A mouth that is open when the speech ends closes first.</summary>
    /// <param name="time">seconds since the speech began</param>
    static bool checkMouthAuto(ZModel model, ActorMouthType shown, out float time)
    {
        time = 0;
        if (!model.PureComponents.Has<ModelAttrLipDataComponent>())
            return false;
        ref readonly var lips = ref model.PureComponents.Get<ModelAttrLipDataComponent>();
        if (!lips.OpenMouthAuto || IsSilent(lips))
            return false;
        time = (float)(ZTimeUtils.FrameTime - lips.StartTime);
        var isOver = lips.FakeDuration > 0 && time > lips.FakeDuration || !string.IsNullOrEmpty(lips.BakeDataAddr) && lips.BakeDataEnd;
        // Past the end the answer stays true until the mouth shown is closed, and then the data is
        // cleared. With FakeDuration 2 and time 2.1, an open mouth gets another round.
        if (!isOver || shown != ActorMouthType.Close)
            return true;
        model.ClearLipData();
        return false;
    }

    static int getMouthIndex(ZModel model, bool dialogMode, ActorFaceData data, bool openMouthAuto, float time) =>
        dialogMode && data.HasMouthAuto && openMouthAuto && model.PureComponents.Get<ModelAttrLipDataComponent>().BakeDataAddr is { Length: > 0 }
            ? getLipBakeData(ref model.PureComponents.Get<ModelAttrLipDataComponent>(), time) : EmoteUtil.GetMouthIndex(dialogMode, data, openMouthAuto, time, 0);

    /// <summary>
    /// Reads forward from a position kept in the component and doesn't rewind for an earlier time.
    /// With shape A from 0.0 and B from 0.5, time 0.2 takes A, peeks at B and leaves the position
    /// at 5; time 0.6 reads B again, takes it and finds the end. That call still returns B, the
    /// next one a closed mouth.
    /// </summary>
    static int getLipBakeData(ref ModelAttrLipDataComponent lips, float time)
    {
        // Speech ends with a closed mouth, whatever the file says last.
        if (!lips.BakeDataLoaded || lips.BakeData is not { } file || lips.BakeDataEnd)
            return (int)ActorMouthType.Close;
        var bytes = file.Bytes.AsSpan();
        // A time that is none counts as come, or it would hold the mouth for ever.
        while (!lips.BakeDataEnd && !(lips.BakeDataNextStartTime > time))
        {
            var next = bytes[(int)lips.BakeDataNextPosition..];
            if (next.Length < LipRecord)
            {
                lips.BakeDataEnd = true;
                break;
            }
            lips.BakeDataNextStartTime = BinaryPrimitives.ReadSingleBigEndian(next);
            if (!(lips.BakeDataNextStartTime > time))
                (lips.BakeDataCurMouthType, lips.BakeDataNextPosition) = (Math.Min((int)next[4], (int)ActorMouthType.Open), lips.BakeDataNextPosition + LipRecord);
        }
        return lips.BakeDataCurMouthType;
    }

    static bool IsSilent(in ModelAttrLipDataComponent lips) => Mathf.Approximately(lips.FakeDuration, 0) && string.IsNullOrEmpty(lips.BakeDataAddr);

    static void Release(ref ModelAttrLipDataComponent lips)
    {
        if (lips.BakeData != null)
            ZResLoader.Instance.ReleaseAsset(ref lips.BakeData);
        lips.BakeData = null;
    }
}
