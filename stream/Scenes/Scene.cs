/*
 * Reads the streaming file of a scene, hands it to EntityManager and starts loading the additive
 * scenes it names. StreamingManager rents a Scene, calls Setup and then Update each frame, and
 * recycles it at the end. The content itself lives in the static EntityManager, so two scenes
 * cannot have content side by side.
 */
using DAraz;
using DAraz.Pool;
using Orvex.Core;
using Orvex.Streaming.Internal.Quarn.PVS;
using Orvex.Streaming.Quarn;
using VeltEngine;
using ZResource;

namespace Orvex.Streaming;

/// <summary>What is streamed for the main scene.</summary>
public sealed class Scene : IObjPooled
{
    const int AdditionPriority = 100;
    const byte AdditionFlag = 3;

    /// <param name="conf">The folder of its data.</param>
    /// <exception cref="InvalidDataException">Its file is missing or damaged; names it. The scene has no streamed content then.</exception>
    public void Setup(string conf)
    {
        if (string.IsNullOrEmpty(conf))
            return;
        UnLoad();
        // With folder "a" and festival 2 this tries a/conf2.bytes, then a/conf.bytes.
        var path = getSceneConfPath(conf, true);
        if (!ZResLoader.Instance.ExistFile(ENativeFileType.Bytes, path))
            path = getSceneConfPath(conf, false);
        using var file = ZResLoader.Instance.ReadToMemory(path) ?? throw new InvalidDataException($"[Streaming] there is no {path}");
        try
        {
            EntityManager.Setup(file.Memory.Span);
        }
        catch (Exception e)
        {
            // Setup may have stopped halfway, with some tables already filled.
            UnLoad();
            throw new InvalidDataException($"[Streaming] {path}: {e.Message}", e);
        }
        // Has to follow UnLoad, which clears this data as well.
        PVSDataManager.Setup(conf);
        // Nobody waits for these: Setup returns before they are there.
        foreach (var scene in StreamingQuarnConf.AdditiveScenes)
            ZResLoader.Instance.LoadSceneAsync(scene, ZCancelSource.NeverCancelToken, LoadSceneMode.Additive, false, AdditionPriority, externalFlag: AdditionFlag).Forget();
    }

    static string getSceneConfPath(string conf, bool checkFestival) =>
        checkFestival && GlobalParameters.FestivalId >= 1 ? $"{conf}/conf{GlobalParameters.FestivalId}.bytes" : $"{conf}/conf.bytes";

    public void Update(float deltaTime) => EntityManager.Update();

    public void UnLoad() => EntityManager.Clear();

    public void OnRent() { }
    public void OnRecycle() => UnLoad();
    public void Recycle() => ZObjectPool<Scene>.Shared.Recycle(this);
}
