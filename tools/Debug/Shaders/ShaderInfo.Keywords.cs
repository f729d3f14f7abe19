partial class ShaderInfo
{
    /// <summary>Two of the same name are the same.</summary>
    [Serializable]
    public sealed class KeywordInfo(string name) : IEquatable<KeywordInfo>
    {
        public bool enabled = true, isUnderscoreKeyword, isWrite = true;
        public string name = name, tips = "";

        /// <summary>
        /// Private, so that code outside must give a name. It starts from an empty name and not
        /// from null, which GetHashCode could not take.
        /// </summary>
        KeywordInfo() : this("") { }

        /// <summary>
        /// Only the name counts, not the flags or tips, so UpdateKeywords keeps the first of
        /// several with one name.
        /// </summary>
        public bool Equals(KeywordInfo? other) => name == other?.name;
        public override bool Equals(object? obj) => Equals(obj as KeywordInfo);
        /// <summary>
        /// Follows the mutable name, so don't rename a keyword while it is in a hash set or a
        /// dictionary key.
        /// </summary>
        public override int GetHashCode() => name.GetHashCode();
        public override string ToString() => name;
    }

    /// <summary>Keywords of which at most one is on.</summary>
    [Serializable]
    public sealed class KeywordLine
    {
        public bool hasUnderscoreVariant, isFeature, isOtherDefine;
        public List<KeywordInfo> keywords = [];

        public override string ToString() => string.Join(' ', keywords);
    }
}
