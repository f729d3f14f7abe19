/*
 * Plays what the table rows of a scene and of a visual layer name: music, ambience, reverb and
 * sound banks. StartSound runs on entering a scene, EndSound on leaving it, and ChangeLayerSound
 * between two layers within it. FindScene and FindLayer give null for ids of 0 or less and for
 * missing rows, and the callers then skip that part.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZAdare;
using Orvex.ZGame;

namespace Orvex;

// What one hears of a scene, and of the visual layer that the player is in.
partial class SceneMgr
{
    const float AmbienceFade = 2;

    static VisualLayerBase? FindLayer(int layer) => layer > 0 && VisualLayerBase.Rows.TryGetValue(layer, out var row, true) ? row : null;

    static SceneTableBase? FindScene(int sceneId) => sceneId > 0 && SceneTableBase.Rows.TryGetValue(sceneId, out var row, true) ? row : null;

    static void StartSound(int sceneId)
    {
        ZAdareMgr.Instance.ResetReverbBus();
        if (FindScene(sceneId) is { } scene)
        {
            // A scene that names no music lets the earlier music play on.
            if (scene.Bgm.Length > 0)
                ZAdareMgr.Instance.StopBGM();
            PlayMusic(scene.Bgm, true);
            ZAdareMgr.Instance.Play(scene.AmbEvent);
            if (scene.ReverEvent.Length > 0)
                ZAdareMgr.Instance.SetReverbBus(scene.ReverEvent);
        }
        // Comes after the scene's own sound, so the layer's pieces are requested last.
        if (FindLayer(ZWorld.Instance.VisualLayer) is { } layer)
            EnterLayer(layer, true);
    }

    static void EndSound(int sceneId)
    {
        // Only ambience and reverb end here; whether the music stops is decided by the next scene
        // in StartSound.
        EndAmbience(FindScene(sceneId)?.AmbEvent);
        ZAdareMgr.Instance.ResetReverbBus();
    }

    /// <summary>The scene's own music goes on.</summary>
    static void ChangeLayerSound(int last, int current)
    {
        // The old layer is cleared before the new one loads its banks. From 0 to 4 this part is
        // skipped; from 4 to 0 it is all that happens.
        if (FindLayer(last) is { } old)
        {
            EndAmbience(old.AmbEvent);
            foreach (var bank in old.AudioBank)
                ZAdareMgr.Instance.UnLoadDynamicBank(bank, true);
        }
        if (FindLayer(current) is not { } layer)
            return;
        ZAdareMgr.Instance.Play(layer.AmbEvent);
        EnterLayer(layer, false);
    }

    static void EnterLayer(VisualLayerBase layer, bool isNeedCache)
    {
        // Banks are requested before the music, which may need them.
        foreach (var bank in layer.AudioBank)
            ZAdareMgr.Instance.LoadDynamicBank(bank, false, null);
        PlayMusic(layer.Bgm, isNeedCache);
    }

    static void PlayMusic(StringArray pieces, bool isNeedCache)
    {
        foreach (var piece in pieces)
            ZAdareMgr.Instance.PlayBGM(piece, isNeedCache);
    }

    static void EndAmbience(string? ambience)
    {
        // Null comes from a scene without a row, empty text from a row that names no ambience.
        if (!string.IsNullOrEmpty(ambience))
            ZAdareMgr.Instance.StopSound(ambience, null, AmbienceFade);
    }
}
