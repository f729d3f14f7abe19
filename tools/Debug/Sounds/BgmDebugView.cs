/*
 * Lists event names read from a file as buttons, filtered by a search text, and plays the one that
 * is pressed. OnEnable sets up the paths, loads the names and pauses the music; OnDestroy resumes
 * it and plays it anew. OnWindowGUI draws from the loaded list and offers a reload while that is
 * empty.
 */
using Orvex.ZAdare;
using Orvex.ZGame;
using Sonvex;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Development;

/// <summary>Plays the game's sounds by their names. Meanwhile the music rests.</summary>
public sealed class BgmDebugView : BaseDebugView
{
    const float lineHeight = 64;
    const string FileName = "events.bnk";

    readonly List<string> allEvents = new(128);
    string[] paths = [];
    Vector2 scrollPos;
    string searchStr = "";
    GuiStyle? buttonStyle;

    protected override void OnEnable()
    {
        base.OnEnable();
        searchStr = ReadSearch();
        // The order is the priority, as LoadAllEvent takes the first path that exists: the shipped
        // folders come before the persistent and cache ones, and the project's own folder is last.
        paths =
        [
            Path.Combine(Application.StreamingAssetsPath, "container/audio", FileName), Path.Combine(Application.StreamingAssetsPath, FileName),
            Path.Combine(Application.PersistentDataPath, FileName), Path.Combine(Application.TemporaryCachePath, FileName), "Assets/Art/banks/Windows/" + FileName,
        ];
        // Needs the paths from above; with an empty array it would find no file.
        LoadAllEvent();
        ZAdareMgr.Instance.Play("PauseAll_BGM");
    }

    protected override void OnDestroy()
    {
        ZAdareMgr.Instance.Play("ResumeAll_BGM");
        ZAdareMgr.Instance.RePlayBGM();
        MiniMapManager.Instance.Reset();
    }

    protected override void OnWindowGUI(Gui gui, Rect viewRect)
    {
        // Built at the first draw, because it derives from the skin that only gui provides, and
        // then kept.
        buttonStyle ??= gui.Skin.Button with { FontSize = 42, Alignment = TextAnchor.MiddleLeft };
        drawSearch(gui, viewRect, ref searchStr);
        // Empty means that no file was found or that it had no lines; both end here.
        if (allEvents.Count == 0)
        {
            if (gui.Button("Reload event data", buttonStyle, height: lineHeight))
                LoadAllEvent();
            gui.Label("Load event data fail", buttonStyle, height: lineHeight);
            return;
        }
        using var box = gui.Box();
        using var view = gui.Scroll(ref scrollPos);
        // IsFound is asked first, so a name that fails it takes up no row. A search for "bgm"
        // finds BGM_Town, but "Bgm" does not, since a capital makes the match exact.
        foreach (var name in allEvents)
            if (IsFound(name) && gui.Button(gui.Next(height: lineHeight), name, buttonStyle))
            {
                // Silences what still plays, so that the chosen event is heard alone.
                SoundEngine.StopAll();
                ZAdareMgr.Instance.Play(name);
            }
    }

    void LoadAllEvent()
    {
        // Cleared first, so that a reload doesn't list names twice. Each line of the file becomes
        // one name.
        allEvents.Clear();
        if (Array.Find(paths, File.Exists) is { } path)
            allEvents.AddRange(File.ReadLines(path));
    }

    /// <summary>Small letters stand for capitals, too.</summary>
    bool IsFound(string name) =>
        name.Contains(searchStr, StringComparison.Ordinal) || !searchStr.AsSpan().ContainsAnyInRange('A', 'Z') && name.Contains(searchStr, StringComparison.CurrentCultureIgnoreCase);
}
