/*
 * Holds one answer as a code and a content text, converted from and to JSON; CorvaneSDKImpl
 * accepts it only with code 0 and some content.
 */
namespace COM.Corvane.SDK;

/// <summary>What the publisher's library answers with.</summary>
public sealed class CorvaneResult
{
    public const int RESULT_SUCCESS = 0, RESULT_ERROR = -1;

    public int code;
    public string? content;

    public static CorvaneResult? GetModelFromJson(string json) => PublisherJson.Read<CorvaneResult>(json);

    public string ToJSON() => PublisherJson.Write(this);
}
