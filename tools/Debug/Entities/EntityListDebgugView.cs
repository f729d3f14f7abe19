/*
 * Keeps a list of the entities grouped by type, with a search, groups that fold and one chosen
 * entity. Update regroups everything from ZEntityMgr, drops a choice that no longer holds and
 * moves the marker; the GUI methods draw from those groups. A click goes through OnEntitySelect to
 * Select, which subclasses can extend. Open groups are kept in the preferences.
 */
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI.Immediate;
using Zproto;

namespace Orvex.Development;

/// <summary>Lists all entities by their types. A ball marks the chosen one in the world.</summary>
public abstract class EntityListDebgugView : SpliteDebugView
{
    const string EntitySearch = "Ent", MarkerShader = "Farshore/Environment/Lit";

    /// <summary>
    /// Lists stay here when their type has gone, so that they can be refilled; only those named in
    /// shownTypes hold anything.
    /// </summary>
    readonly Dictionary<EEntityType, List<ZEntity>> allEntitys = [];
    /// <summary>In the order in which they were met.</summary>
    readonly List<EEntityType> shownTypes = [];
    readonly Dictionary<EEntityType, bool> allTggleState = [];

    protected ZEntity? selectTarget;
    protected string searchPatternRight = "";
    string searchPatternEnt = "";
    /// <summary>Entities rest in pools and come back as others.</summary>
    long selectedUuid;
    Scenode? testSelectTarget;
    GuiStyle? labelStyleToggle;

    GuiStyle LabelStyleToggle => labelStyleToggle ??= new() { FontSize = entFontSize, TextColor = Text(0, 1, 1) };

    protected override void OnEnable()
    {
        base.OnEnable();
        (searchPatternEnt, searchPatternRight) = (ReadSearch(EntitySearch), ReadSearch());
        // Only a stored 1 counts as open, which is what DrawGroup writes.
        foreach (var type in Enum.GetValues<EEntityType>())
            allTggleState[type] = Preferences.GetInt(type.ToString()) == 1;
    }

    protected override void OnDestroy() => Destroy(testSelectTarget);

    protected override void Update()
    {
        // Has to come before shownTypes is cleared, since that tells which lists are filled. Group
        // also takes an empty list to mean that the type is not yet shown.
        foreach (var type in shownTypes)
            allEntitys[type].Clear();
        shownTypes.Clear();
        foreach (var entity in ZEntityMgr.Instance.EntityDict.Values)
            if (entity is not null)
                Group(entity);
        // Looking up the remembered id catches a reused object: if the one chosen as 7 comes back
        // as 9, id 7 no longer leads to it and the choice is dropped.
        if (selectTarget is not null && ZEntityMgr.Instance.EntityDict.GetValueOrDefault(selectedUuid) != selectTarget)
            Select(null);
        // Asked again because the line before may have dropped the choice; touching Marker then
        // would create a new ball.
        if (selectTarget is not null)
            Marker.Transform.Position = selectTarget.GetAttrPos();
    }

    /// <summary>
    /// Called while DrawGroup goes through the entity lists, so an override must not regroup them.
    /// </summary>
    protected virtual void OnEntitySelect(ZEntity entity) => Select(entity);

    /// <summary>
    /// Object and id must change together, as Update compares them. Choosing another entity keeps
    /// the ball, which moves at the next Update.
    /// </summary>
    protected void Select(ZEntity? entity)
    {
        (selectTarget, selectedUuid) = (entity, entity?.Uuid ?? 0);
        if (entity is null)
            Destroy(testSelectTarget);
    }

    protected override void OnLeftWindowGUI(Gui gui, Rect viewRect)
    {
        if (shownTypes.Count == 0)
            gui.Label("No Entity", LabelStyleNomal);
        drawSearch(gui, viewRect, ref searchPatternEnt, EntitySearch);
        using (gui.Scroll(ref leftScrollPos))
            foreach (var type in shownTypes)
                DrawGroup(gui, type);
        HandleScrollDrag(gui, viewRect, ref leftScrollPos);
    }

    protected override void OnRightWindowGUI(Gui gui, Rect viewRect) => drawSearch(gui, viewRect, ref searchPatternRight);

    protected IEnumerable<(EEntityType Type, List<ZEntity> Entities)> Groups => shownTypes.Select(type => (type, allEntitys[type]));

    Scenode Marker
    {
        get
        {
            // Select destroys the ball without clearing the field, so this relies on the node's
            // own truth test rather than a comparison with null.
            if (testSelectTarget)
                return testSelectTarget!;
            testSelectTarget = Shapes.Make(ShapeKind.Sphere);
            // The ball outlives a change of scene, so OnDestroy and Select have to remove it.
            DontDestroyOnLoad(testSelectTarget);
            // Without the shader the ball keeps the material it was made with.
            if (Shader.Find(MarkerShader) is { } shader)
                testSelectTarget.GetComponent<MeshRenderer>()!.SharedMaterial = new Material(shader);
            return testSelectTarget;
        }
    }

    void Group(ZEntity entity)
    {
        if (!allEntitys.TryGetValue(entity.EntType, out var list))
            allEntitys[entity.EntType] = list = [];
        if (list.Count == 0)
            shownTypes.Add(entity.EntType);
        list.Add(entity);
    }

    void DrawGroup(Gui gui, EEntityType type)
    {
        var isOpen = allTggleState.GetValueOrDefault(type);
        // The rows below follow the state from before the click, so a group opens or closes with
        // the next drawing.
        var wasOpen = isOpen;
        // One buffer serves the heading and then each row, so no string is made per line. Text
        // that does not fit gives a length of 0 and an empty label.
        Span<char> text = stackalloc char[128];
        using (gui.Row())
        {
            isOpen ^= gui.Button(isOpen ? "▼" : "▶", LabelStyleToggle, entFontSize, entFontSize - 4);
            text.TryWrite($"{type}[{allEntitys[type].Count}]", out var length);
            isOpen = gui.Toggle(isOpen, text[..length], LabelStyleToggle);
        }
        if (isOpen != wasOpen)
        {
            allTggleState[type] = isOpen;
            Preferences.SetInt(type.ToString(), isOpen ? 1 : 0);
        }
        if (!wasOpen)
            return;
        foreach (var entity in allEntitys[type])
        {
            text.TryWrite($"[{type}][{SourceOf(entity)}]:{entity.Uuid}:{entity.EntId}", out var length);
            var line = text[..length];
            // The search covers the whole line, so type, source letter, Uuid and EntId can all be
            // found. An empty search lets every line through.
            if (!((ReadOnlySpan<char>)line).Contains(searchPatternEnt, StringComparison.OrdinalIgnoreCase))
                continue;
            using var row = gui.Row();
            gui.Space(36);
            if (gui.IsPressed(gui.Label(line, entity == selectTarget ? LabelStyleSelect : LabelStyleNomal)))
                OnEntitySelect(entity);
        }
    }

    /// <summary>
    /// Players are told first, whatever their source; "P" stands for every source that is neither
    /// server nor client.
    /// </summary>
    static string SourceOf(ZEntity entity) => entity.IsPlayer ? "Player" : entity.SourceType switch
    {
        EEntitySourceType.EntitySourceServer => "S",
        EEntitySourceType.EntitySourceClient => "C",
        _ => "P",
    };
}
