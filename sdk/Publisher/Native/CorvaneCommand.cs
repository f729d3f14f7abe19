using System.Text.Json.Nodes;

namespace COM.Corvane.SDK;

/// <summary>One request to the publisher's library, which reads these fields by name.</summary>
public sealed class CorvaneCommand
{
    public string service = "";
    public string method = "";

    /// <summary>An object, as a text.</summary>
    public string args = "";

    public bool callback;
    public string? callbackId;

    /// <summary>The answer comes once; without it the callback stays.</summary>
    public bool onceTime;

    public static string UUID() => Guid.NewGuid().ToString();

    public string ToJson() => PublisherJson.Write(this);

    public sealed class Builder
    {
        readonly CorvaneCommand command = new() { service = "CorvaneVeltService" };
        readonly JsonObject args = [];

        public Builder Method(string name)
        {
            command.method = name;
            return this;
        }

        /// <summary>Once for each key.</summary>
        public Builder Args(string key, JsonNode? value)
        {
            args.Add(key, value ?? "");
            return this;
        }

        public Builder CallbackId(string id) => AnswerTo(id, once: false);

        public Builder CallbackIdRandom() => AnswerTo(UUID(), once: true);

        public CorvaneCommand Build()
        {
            command.args = PublisherJson.Write(args);
            return command;
        }

        Builder AnswerTo(string id, bool once)
        {
            (command.callback, command.callbackId, command.onceTime) = (true, id, once);
            return this;
        }
    }
}
