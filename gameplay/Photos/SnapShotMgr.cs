using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Scripts;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;
using VeltEngine.Lua;

namespace Orvex.ZGame;

/// <summary>
/// Portraits of characters: downloads them a few at a time, whoever was asked for last first, and counts the pictures that scripts
/// hold, so that none outlives the game.
/// </summary>
public sealed partial class SnapShotMgr : ZSingleton<SnapShotMgr>, ILifecycle
{
    const int NoPicture = -1, maxCount_ = 20;

    /// <summary>Null before the beginning and after the end, as all that follows.</summary>
    ZCancelSource? cancelSource_;

    /// <summary>Downloads that began before the last end have nothing more to say.</summary>
    int lives;

    /// <summary>How often each picture is held.</summary>
    ZDictionary<int, int> textureIdDic_ = null!;
    ZDictionary<int, HttpRequest> getDataDic_ = null!;
    ZDictionary<int, ZVeltEventInt> getCallEventDic_ = null!;

    /// <summary>Characters whose portraits wait, the latest at the end.</summary>
    ZList<int> awitingRList_ = null!;
    ZHashSet<int> nowGetingHash_ = null!;

    public ZCancelSource? GetCancelSource() => cancelSource_;

    public void Init()
    {
        cancelSource_ = ZCancelSource.Rent();
        textureIdDic_ = ZDictionary<int, int>.Rent(8);
        getDataDic_ = ZDictionary<int, HttpRequest>.Rent(8);
        getCallEventDic_ = ZDictionary<int, ZVeltEventInt>.Rent(8);
        awitingRList_ = ZList<int>.Rent(8);
        nowGetingHash_ = ZHashSet<int>.Rent(8);
    }

    public void UnInit()
    {
        if (cancelSource_ is null)
            return;
        foreach (var (id, count) in textureIdDic_)
            for (var i = 0; i < count; i++)
                NativeTextureManager.Instance.Remove(id);
        // Those on their way return their own.
        foreach (var charId in awitingRList_)
            getDataDic_[charId].Recycle();
        foreach (var heard in getCallEventDic_.Values)
            heard.RemoveAllListeners();
        ZDictionary<int, HttpRequest>.Return(ref getDataDic_!);
        ZDictionary<int, ZVeltEventInt>.Return(ref getCallEventDic_!);
        ZHashSet<int>.Return(ref nowGetingHash_!);
        ZList<int>.Return(ref awitingRList_!);
        ZDictionary<int, int>.Return(ref textureIdDic_!);
        ZCancelSource.Return(ref cancelSource_);
        lives++;
    }

    /// <summary>
    /// The function gets the number of the portrait, or -1. Who is asked for again before the download begins waits no longer, and only
    /// the last function hears of it; once it has begun, nothing is taken.
    /// </summary>
    public void Load(int charId, HttpRequest request, LuaFunction? function)
    {
        if (cancelSource_ is null || nowGetingHash_.Contains(charId))
            return;
        awitingRList_.Remove(charId);
        awitingRList_.Add(charId);
        if (getDataDic_.TryGetValue(charId, out var earlier) && earlier != request)
            earlier.Recycle();
        getDataDic_[charId] = request;
        if (!getCallEventDic_.TryGetValue(charId, out var heard))
            getCallEventDic_.Add(charId, heard = new());
        heard.RemoveAllListeners();
        heard.AddListener(function);
        Pump();
    }

    void Pump()
    {
        while (cancelSource_ is { } && nowGetingHash_.Count < maxCount_ && awitingRList_.Count > 0)
        {
            var charId = awitingRList_[^1];
            awitingRList_.RemoveAt(awitingRList_.Count - 1);
            nowGetingHash_.Add(charId);
            Download(charId, getDataDic_[charId]).Forget();
        }
    }

    async VeltTask Download(int charId, HttpRequest request)
    {
        var life = lives;
        var id = await Get(request);
        request.Recycle();
        if (life != lives)
            return;
        getDataDic_.Remove(charId);
        nowGetingHash_.Remove(charId);
        if (getCallEventDic_.TryGetValue(charId, out var heard))
        {
            getCallEventDic_.Remove(charId);
            heard.Invoke(id);
            heard.RemoveAllListeners();
        }
        Pump();
    }

    /// <summary>Gives the number of a picture, or -1. The request stays the caller's.</summary>
    public async VeltTask<int> Get(HttpRequest request)
    {
        if (cancelSource_ is not { } source)
            return NoPicture;
        var token = source.CreateToken();
        try
        {
            if (await PlayerPicture.Download(request, token, ZNativeTextureSourceToken.SOURCE_SNAPSHOOT) is not { } picture)
                return NoPicture;
            if (!ZCancelSource.IsCanceled(token))
            {
                addTextureCount(picture.Id);
                return picture.Id;
            }
            NativeTextureManager.Instance.Remove(picture);
        }
        catch (ZCancelException) { }
        catch (Exception e)
        {
            ZDebug.LogError(e.Message);
        }
        finally
        {
            ZCancelSource.ReleaseToken(token);
        }
        return NoPicture;
    }

    public void Get(HttpRequest request, Action<int>? callback, Action<Exception>? onException) => Get(request).Deliver(callback, onException);

    void addTextureCount(int id) => textureIdDic_[id] = textureIdDic_.TryGetValue(id, out var count) ? count + 1 : 1;

    /// <summary>Ends one use of a picture that came from here.</summary>
    public void RemoveTexture(int id)
    {
        if (cancelSource_ is null || !textureIdDic_.TryGetValue(id, out var count))
            return;
        NativeTextureManager.Instance.Remove(id);
        if (count > 1)
            textureIdDic_[id] = count - 1;
        else
            textureIdDic_.Remove(id);
    }
}
