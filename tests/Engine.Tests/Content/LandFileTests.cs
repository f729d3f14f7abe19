/*
 * Puts one mistake at a time into copies of a real landscape's files and checks that reading it
 * throws a ContentException naming the place and the cause.
 */
using VeltContent;
using VeltContent.Lands;

namespace Engine.Tests.Content;

public sealed class LandFileTests
{
    /// <summary>
    /// A case is a file, a text in it, its replacement and part of the expected message.
    /// Replacements that put an old array under another key keep the JSON readable, so the missing
    /// entry is found and not a syntax error. The case that removes the first brace expects no
    /// particular wording.
    /// </summary>
    [Theory]
    [InlineData("land.json", "\"tileSize\": 128", "\"tileSize\": 100", "the size has to be whole tiles")]
    [InlineData("land.json", "\"size\": [1024, 1024]", "\"size\": [1024, 512]", "heights.png has 1025 x 1025 samples, not one for each metre and one more")]
    [InlineData("land.json", "\"heights.png\"", "\"lost.png\"", "lost.png: there is no such picture")]
    [InlineData("land.json", "\"heights.png\"", "\"props.json\"", "the heights cannot be read")]
    [InlineData("land.json", "\"metresPerRepeat\": 7", "\"metresPerRepeat\": \"wide\"", "metresPerRepeat")]
    [InlineData("land.json", "{", "", "")]
    [InlineData("placements.json", "\"bell_tower\": [[", "\"bell_roof\": [[", "there is no prop bell_roof")]
    [InlineData("placements.json", "\"bell_tower\": [[", "\"bell_tower\": [[1, 2, 3, 4, 0], [", "bell_tower [1, 2, 3, 4, 0] has no size")]
    [InlineData("placements.json", "\"bell_tower\": [[", "\"bell_tower\": [[1, 2, \"x\", 4, 1], [", "bell_tower [1, 2, \"x\", 4, 1] is not x, y, z, yaw and scale")]
    [InlineData("placements.json", "\"props\"", "\"things\"", "it has no props")]
    [InlineData("props.json", "\"levelEnds\": [", "\"levelEnds\": [9000, ", "needs one to four rising distances as levelEnds")]
    [InlineData("props.json", "\"collider\"", "\"solid\"", "needs levelEnds, a size of three metres and collider")]
    [InlineData("props.json", "\"size\": [", "\"size\": [], \"old\": [", "needs levelEnds, a size of three metres and collider")]
    public void A_mistake_is_told_with_its_file_and_entry(string file, string old, string wrong, string message)
    {
        using var content = new ContentFolder();
        content.Take("lands/pass/land.json", "lands/pass/placements.json", "lands/pass/props.json", "lands/pass/heights.png", "lands/world/props.json");
        var path = content.PathOf($"lands/pass/{file}");
        var text = File.ReadAllText(path);
        var at = text.IndexOf(old, StringComparison.Ordinal);
        // Fails when the landscape's files no longer contain the text, since the case would then
        // change nothing.
        Assert.True(at >= 0);
        // Replaces the first occurrence alone, as the text may appear again further on.
        File.WriteAllText(path, text[..at] + wrong + text[(at + old.Length)..]);

        var mistake = Assert.Throws<ContentException>(() =>
        {
            // Heights and Things are read inside the lambda, so a mistake counts whether it shows
            // on construction or on first use.
            var land = new Landscape(content.PathOf("lands/pass/land.json"), content.PathOf("lands"));
            return (land.Heights, land.Things);
        });
        // Compares the folder only, because the file at fault can be another than the one edited,
        // such as the missing lost.png.
        Assert.StartsWith(content.PathOf("lands/pass"), mistake.Message);
        Assert.Contains(message, mistake.Message);
    }
}
