using System.Text;
using VeltEngine;

/// <summary>What is known of a shader, for those who look for variants that nobody needs.</summary>
public sealed partial class ShaderInfo : DataAsset
{
    public bool usedTf, suportInstance, usedFallBack, hasMuitlPass, hasClip, inAlwaysInclude;
    /// <summary>The folder whose materials were looked through.</summary>
    public string matScanPath = "";
    public int totalVariantCount, passCount, subShaderCount;
    /// <summary>How many passes each sub-shader has.</summary>
    public List<int> muitlPass = [];
    /// <summary>Values of full and of half precision.</summary>
    public int floadCount, halfCount;
    public string shaderName = "", path = "", variantCollectPath = "", GUID = "";
    public List<string> keywordStrs = [];
    public string[] dependShader = [], gcInclude = [];
    public string warring = "";
    public Shader? shader;
    public List<Variant> used_variants = [];
    public List<KeywordInfo> used_keywords = [];
    public List<Variant> variants = [];
    public List<PassInfo> passInfos = [];
    /// <summary>Those of all passes, each name once.</summary>
    public List<KeywordInfo> keywords = [];
    public List<SubShaderInfo> subShaderInfos = [];

    public int usedVariantCount => used_variants.Count;
    public int totalKeywords => keywords.Count;
    public int usedKeywords => used_keywords.Count;
    public bool hasScource => path != "";

    public void Add(PassInfo pass)
    {
        passInfos.Add(pass);
        passCount = passInfos.Count;
        UpdateKeywords();
    }

    public void AddSubShader(SubShaderInfo sub)
    {
        subShaderInfos.Add(sub);
        subShaderCount = subShaderInfos.Count;
    }

    public void UpdateKeywords()
    {
        foreach (var keyword in passInfos.SelectMany(pass => pass.keywordLines).SelectMany(line => line.keywords))
            if (!keywords.Contains(keyword))
                keywords.Add(keyword);
    }

    /// <summary>A new one when the shader has none of that name.</summary>
    public KeywordInfo GetKeyword(string name) => keywords.Find(keyword => keyword.name == name) ?? new(name);

    /// <summary>Why the shader may take more time or memory than it should.</summary>
    public string GetShaderWarring()
    {
        var text = new StringBuilder();
        if (hasMuitlPass)
            text.Append("Has Muitl Pass :");
        for (var i = 0; i < muitlPass.Count; i++)
            if (muitlPass[i] > 1)
                text.Append("SubShader ").Append(i).Append("  PassCount ").Append(muitlPass[i]);
        if (inAlwaysInclude)
            text.Append("The Shader in the always inlcude list\n");
        return text.ToString();
    }
}
