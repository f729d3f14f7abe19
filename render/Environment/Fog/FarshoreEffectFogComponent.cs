/*
 * Dresses the children of its object as fog cards, pairing child i with m_SpawnFog[i]. UpdateData
 * gives each card its mesh and a private copy of the material for its shape, then writes the
 * shared look into that copy. ReleaseRes destroys the copies and puts the source materials back.
 * OnEnable runs both in turn, and after a field is changed in play UpdateData has to be called
 * again.
 */
namespace Halvor.Rendering;

/// <summary>Cards of drifting fog: each child of the object shows one of four shapes.</summary>
public sealed class FarshoreEffectFogComponent : VeltBehaviour
{
    /// <summary>
    /// The card's mode is used as an index, so both arrays need at least this many entries.
    /// </summary>
    const int m_modeEnumLength = 4;

    /// <summary>
    /// Runs parallel to the values in UpdateData: 20 names and 20 numbers matched by position. An
    /// entry added or moved in one list must be added or moved in the other.
    /// </summary>
    static readonly string[] names = ["_Opacity", "_ColorPower", "_XSize", "_YSize", "_Blg", "_BX", "_BY", "_Param_1X", "_Param_1Y", "_Param_2X", "_Param_2Y", "_Param_3X", "_Param_3Y",
        "_RO_TR", "_RO_VP", "_ED_EdgeBlur", "_ED_Threshold", "_DepthFade", "_All_EdgeBlur", "_All_Threshold"];
    static readonly int[] ids = Array.ConvertAll(names, Shader.PropertyId);

    [SerializeField] SpawnFog[]? m_SpawnFog;
    [SerializeField] Mesh?[] fogMeshs = [];
    [SerializeField] Material?[] fogMaterials = [];
    public float m_Opacity = 0.4f, m_Contrast = 1.15f, m_XSize = 5, m_YSize = 5, m_Blg = 1, m_BX = 0.5f, m_BY = 0.5f, m_Param_1X = 0.6f, m_Param_1Y = 0.18f, m_Param_2X = -0.07f,
        m_Param_2Y = 1.71f, m_Param_3X = -2.8f, m_Param_3Y = 0.076f, m_TranslucentRange = 103.2f, m_VanishPoint = 25.5f, m_ED_EdgeBlur = 1.68f, m_ED_Threshold = 0.9f, m_DepthFade = 40,
        m_All_EdgeBlur = 2.42f, m_All_Threshold = 1.03f;

    protected override void OnEnable()
    {
        // Paired with the Release in OnDisable.
        ZCopyDepthPass.Retain();
        // Happens only when no cards were saved. New cards have isEnable false, so UpdateData
        // hides their children until they are switched on.
        if (m_SpawnFog is null)
        {
            m_SpawnFog = new SpawnFog[Transform.ChildCount];
            for (var i = 0; i < m_SpawnFog.Length; i++)
                m_SpawnFog[i] = new SpawnFog();
        }
        // Clears what is left of an earlier run, so that UpdateData takes each material afresh for
        // the card's present shape.
        ReleaseRes();
        UpdateData();
    }

    protected override void OnDisable()
    {
        ReleaseRes();
        ZCopyDepthPass.Release();
    }

    public void UpdateData()
    {
        if (m_SpawnFog is null || fogMeshs.Length < m_modeEnumLength || fogMaterials.Length < m_modeEnumLength)
            return;
        ReadOnlySpan<float> values = [m_Opacity, m_Contrast, m_XSize, m_YSize, m_Blg, m_BX, m_BY, m_Param_1X, m_Param_1Y, m_Param_2X, m_Param_2Y, m_Param_3X, m_Param_3Y,
            m_TranslucentRange, m_VanishPoint, m_ED_EdgeBlur, m_ED_Threshold, m_DepthFade, m_All_EdgeBlur, m_All_Threshold];
        // Stops at the shorter of the two, since children may have been added or removed after the
        // cards were saved.
        for (var i = 0; i < m_SpawnFog.Length && i < Transform.ChildCount; i++)
        {
            var (card, child) = (m_SpawnFog[i], Transform.GetChild(i));
            // An empty slot leaves the child as it is, and the other cards are still handled.
            if (fogMeshs[(int)card.fogMesh] is not { } mesh || fogMaterials[(int)card.fogMesh] is not { } material)
                continue;
            child.LocalPosition = card.offset;
            child.Scenode.SetActive(card.isEnable);
            child.GetComponent<MeshFilter>()?.SharedMesh = mesh;
            // Source and copy are kept between calls, so repeated updates create no further
            // materials. After a change of fogMesh, ReleaseRes must run before the new shape's
            // material is taken.
            card.oriMaterial ??= material;
            card.material ??= new Material(card.oriMaterial);
            child.GetComponent<MeshRenderer>()?.SharedMaterial = card.material;
            for (var value = 0; value < values.Length; value++)
                card.material.SetFloat(ids[value], values[value]);
        }
    }

    /// <summary>The cards get their shared materials back.</summary>
    public void ReleaseRes()
    {
        // With no cards the length is null, the comparison is false and the loop does not run.
        for (var i = 0; i < m_SpawnFog?.Length && i < Transform.ChildCount; i++)
        {
            var card = m_SpawnFog[i];
            // A material made with new is not freed along with its renderer, so it is destroyed
            // here.
            if (card.material is not null)
                Destroy(card.material);
            if (card.oriMaterial is not null)
                Transform.GetChild(i).GetComponent<MeshRenderer>()?.SharedMaterial = card.oriMaterial;
            // Null is what makes the next UpdateData create a new copy.
            card.material = card.oriMaterial = null;
        }
    }
}
