partial class ShaderInfo
{
    [Serializable]
    public sealed class SubShaderInfo
    {
        public int index, lod;
        /// <summary>
        /// Separate from the shader's own passInfos: AddSubShader does not copy these over, so a
        /// pass reaches the shader's keywords only through ShaderInfo.Add.
        /// </summary>
        public List<PassInfo> passInfos = [];
        public string lightMode = "ForwardBase";
    }

    [Serializable]
    public sealed class PassInfo
    {
        public int pass;
        /// <summary>The tag by which it is chosen.</summary>
        public string passType = "";
        public List<KeywordLine> keywordLines = [];
        /// <summary>
        /// A plain field that does not follow keywordLines; whoever fills the lines has to set it.
        /// </summary>
        public int keywordCount;
    }

    /// <summary>Two with the same text of keywords are the same.</summary>
    [Serializable]
    public sealed class Variant : IEquatable<Variant>
    {
        public bool alwaysInclude;
        public string[] keywords = [];
        /// <summary>
        /// Decides equality and hash on its own and is not derived from keywords, so set both
        /// together.
        /// </summary>
        public string keywordStr = "";
        /// <summary>Materials that need it.</summary>
        public List<string> users = [];
        /// <inheritdoc cref="PassInfo.passType"/>
        public string passType = "";
        public bool isNeedPreload;

        /// <summary>
        /// The pass type is left out: the same keyword text under two pass types counts as equal.
        /// </summary>
        public bool Equals(Variant? other) => keywordStr == other?.keywordStr;
        public override bool Equals(object? obj) => Equals(obj as Variant);
        public override int GetHashCode() => keywordStr.GetHashCode();
        public override string ToString() => $"{passType} {string.Join(' ', keywords)}";
    }
}
