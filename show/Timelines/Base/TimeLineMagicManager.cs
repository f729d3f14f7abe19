using DAraz;
using VeltEngine;

namespace Magic;

/// <summary>What counts when no clip says otherwise, and what the names of faces' clips tell.</summary>
public static partial class TimeLineMagicManager
{
    public const float DefaultPower = 1, DefaultIntensity = 0;

    public const string DFM_CLIP = "_dfm_", ADJ_CLIP = "_adj_", BROW_CLIP = "_b_", NOSE_CLIP = "_n_";

    public static readonly Color DefaultColor = new(0, 0, 0, 1);

    public static readonly List<string> EYE_CLIP = ["_e_", "_ei_", "_ep_", "_el_"], MOUTH_CLIP = ["_m_", "_h_", "_t_"], FACE_CLIP = ["_j_", "_c_"];

    /// <summary>The first whose mark stands in a name is the part of the face that the clip moves.</summary>
    static readonly (List<string> Marks, RoleEditorFaceAnim Own, RoleEditorFaceAnim Deformed, RoleEditorFaceAnim Adjusted)[] parts =
    [
        (EYE_CLIP, RoleEditorFaceAnim.eye, RoleEditorFaceAnim.dfm_eye, RoleEditorFaceAnim.adj_eye),
        ([BROW_CLIP], RoleEditorFaceAnim.brow, RoleEditorFaceAnim.dfm_eye_brow, RoleEditorFaceAnim.adj_brow),
        (MOUTH_CLIP, RoleEditorFaceAnim.mouth, RoleEditorFaceAnim.mouth, RoleEditorFaceAnim.adj_mouth),
        ([NOSE_CLIP], RoleEditorFaceAnim.nose, RoleEditorFaceAnim.nose, RoleEditorFaceAnim.adj_nose),
        (FACE_CLIP, RoleEditorFaceAnim.face, RoleEditorFaceAnim.face, RoleEditorFaceAnim.adj_face),
    ];

    public static string BuildString(params ReadOnlySpan<string> texts) => BuildString(false, texts);

    /// <param name="appendLine">each text stands in a line of its own</param>
    public static string BuildString(bool appendLine, params ReadOnlySpan<string> texts)
    {
        s_stringBuilder.Clear();
        foreach (var text in texts)
        {
            s_stringBuilder.Append(text);
            if (appendLine)
                s_stringBuilder.AppendLine();
        }
        return s_stringBuilder.ToString();
    }

    public static bool ClipContains(string name, List<string> all) => getClipContainsIndex(name, all) >= 0;

    /// <returns>where the first text that the name has stands last; -1 if it has none</returns>
    public static int getClipContainsIndex(string name, List<string> all)
    {
        foreach (var text in all)
            if (name.LastIndexOf(text, StringComparison.Ordinal) is >= 0 and var index)
                return index;
        return -1;
    }

    /// <returns>a <see cref="RoleEditorFaceAnim"/></returns>
    public static int GetEmoLayers(string clipName)
    {
        foreach (var part in parts)
            if (ClipContains(clipName, part.Marks))
                return (int)(clipName.Contains(ADJ_CLIP) ? part.Adjusted : clipName.Contains(DFM_CLIP) ? part.Deformed : part.Own);
        return (int)RoleEditorFaceAnim.base_;
    }

    /// <returns>the name from its mark on</returns>
    public static string GetEmoClipName(string fullClipName)
    {
        foreach (var part in parts)
            if (getClipContainsIndex(fullClipName, part.Marks) is >= 0 and var index)
                return fullClipName[(index + 1)..];
        ZDebug.LogError("表情动作命名错误，请检查");
        return fullClipName;
    }
}
