/*
 * Carries a finished layout; counts stand apart from array lengths, since
 * `Characters[CharacterCount]` is read too.
 */
namespace VeltEngine.Sdft;

public sealed class TextInfo { public int CharacterCount, LinkCount, LineCount; public CharacterInfo[] Characters = []; public LinkInfo[] Links = []; public MeshInfo[] Meshes = []; }
