/*
 * Checks how a shader's passes add up to one list of keywords, and the warning text for shaders
 * with several passes.
 */
namespace Play.Tests.Tools;

public sealed class ShaderInfoTests
{
    [Fact]
    public void Each_keyword_counts_once()
    {
        var shader = new ShaderInfo();
        shader.Add(Pass("_", "_FOG"));
        shader.Add(Pass("_FOG", "_RAIN"));
        // Four mentions give three keywords, in the order in which they first came.
        Assert.Equal(["_", "_FOG", "_RAIN"], shader.keywords.Select(keyword => keyword.name));
        Assert.Equal("_FOG _RAIN", shader.passInfos[1].keywordLines[0].ToString());
        Assert.Same(shader.keywords[2], shader.GetKeyword("_RAIN"));
        // An unknown keyword counts as enabled, and asking for it does not raise the total checked
        // below.
        Assert.True(shader.GetKeyword("_SNOW").enabled);
        Assert.Equal((2, 3), (shader.passCount, shader.totalKeywords));

        static ShaderInfo.PassInfo Pass(params string[] keywords) =>
            new() { keywordLines = [new() { keywords = [.. keywords.Select(name => new ShaderInfo.KeywordInfo(name))] }] };
    }

    /// <summary>
    /// The place in the array is the number of the subshader. Number 0 has a single pass and is
    /// left out.
    /// </summary>
    [Fact]
    public void Warnings_name_what_is_drawn_more_than_once() => Assert.Equal("Has Muitl Pass :SubShader 1  PassCount 3SubShader 2  PassCount 2The Shader in the always inlcude list\n",
        new ShaderInfo { hasMuitlPass = true, inAlwaysInclude = true, muitlPass = [1, 3, 2] }.GetShaderWarring());
}
