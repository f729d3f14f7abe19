/*
 * Provides the component and the data asset that the JSON in the content tests names by class;
 * their initial values and callbacks let a test see what loading did.
 */
using VeltEngine;

namespace Engine.Tests.Content;

/// <summary>A component with a field of every stored form.</summary>
public sealed class Everything : VeltBehaviour, IStoredCallbacks
{
    /// <summary>
    /// Kept starts at 7 to show that a field absent from the file keeps its initial value.
    /// </summary>
    [Serializable] public sealed class Entry { public string Text = "unset"; public int Kept = 7; public Transform? Place; }
    [Serializable] public struct Pair { public int A, B; }

    public int Number = 5;
    public long Large;
    public bool Flag;
    public string Text = "";
    public TextureWrap Wrap;
    public Vector3 Vector;
    public Quaternion Turn;
    public Color Tint;
    public LayerMask Layers;
    public KeyframeCurve? Curve;
    public Entry? Record;
    public Pair[] Pairs = [];
    public List<Entry> Entries = [];
    public Dictionary<string, List<Everything>> Others = [];
    public Dictionary<TextureWrap, int> Counts = [];
    public Scenode? Node;
    public Mesh? Mesh;
    public Texture2D? Texture;
    public Sprite? Sprite;
    public Material? Material;
    public Everything? Template;
    public Chain? Data;
    /// <summary>
    /// Not stored, so a file that sets it is refused.
    /// </summary>
    [NonSerialized] public string Log = "";
    [SerializeField] int hidden = 0;

    public int Hidden => hidden;
    public void BeforeStore() { }
    /// <summary>
    /// Text tells whether the fields were filled before this call.
    /// </summary>
    public void AfterLoad() => Log += Text == "" ? "early " : "loaded ";
    protected override void Awake() => Log += "awake";
}

public sealed class Chain : DataAsset
{
    public string Text = "";
    public Chain? Next;
    /// <summary>
    /// Holds objects written inside the same file.
    /// </summary>
    public Chain[] Owned = [];
}
