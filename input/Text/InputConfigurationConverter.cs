/*
 * Builds the default input configuration from a short JSON form that is only read, never written.
 * Read takes the whole value as one element and picks its parts by name, so their order does not
 * matter. ActionOf and SchemeOf turn the names of actions and schemes into ids through NumberOf,
 * and BindingText reads the keys. A wrong name or key throws, so no half-read configuration comes
 * out.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Orvex.ZInput;

/// <summary>
/// Reads bindings as people write them: { "version": 1, "modifiers": ["LeftShoulder"], "actions": { "Jump": "Button" },
/// "schemes": { "Play": { "Jump": ["Space, pad ActionBottomRow1"] } } }. Each text of an action is a group: one way to do it on each device.
/// </summary>
public sealed class InputConfigurationConverter : JsonConverter<InputConfiguration>
{
    public override InputConfiguration Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var json = JsonElement.ParseValue(ref reader);
        // Only "settings" may be missing and then gets default values. Without "version",
        // "actions", "schemes" or "modifiers", GetProperty throws.
        return new()
        {
            Version = json.GetProperty("version").GetInt32(),
            ConfigName = "Default",
            IsDefaultConfig = true,
            BehaviorSettings = json.TryGetProperty("settings", out var settings) ? settings.Deserialize<InputBehaviorSettings>(options) : new(),
            ActionDefines = [.. json.GetProperty("actions").EnumerateObject().Select(action => ActionOf(action, options))],
            ControlSchemes = [.. json.GetProperty("schemes").EnumerateObject().Select(SchemeOf)],
            PlayerModiferInputActions = [],
            GamepadModifiers = new() { ModiferSlots = [.. json.GetProperty("modifiers").EnumerateArray().Select(slot => Enum.Parse<GamePadModifier>(slot.GetString()!))] },
        };
    }

    public override void Write(Utf8JsonWriter writer, InputConfiguration value, JsonSerializerOptions options) => throw new NotSupportedException();

    static InputActionDefinition ActionOf(JsonProperty action, JsonSerializerOptions options)
    {
        // A plain text gives just the input type, as in "Jump": "Button"; an object can set more.
        // Id and name are then taken from the property's name, over anything the object says of
        // them.
        var definition = action.Value.ValueKind == JsonValueKind.Object
            ? action.Value.Deserialize<InputActionDefinition>(options)!
            : new() { InputType = Enum.Parse<InputType>(action.Value.GetString()!) };
        (definition.ActionId, definition.ActionName) = (NumberOf(typeof(InputActionIds), action.Name), action.Name);
        return definition;
    }

    /// <summary>
    /// Keys are split at a comma followed by a space, so "Space, pad ActionBottomRow1" gives one
    /// group with a keyboard and a gamepad binding. Without the space the text stays whole and
    /// BindingText rejects it.
    /// </summary>
    static InputControlScheme SchemeOf(JsonProperty scheme) => new()
    {
        Name = scheme.Name,
        Id = NumberOf(typeof(InputControlSchemeIds), scheme.Name),
        ActionBindings = [.. scheme.Value.EnumerateObject().Select(action => new InputActionBindings
        {
            ActionId = NumberOf(typeof(InputActionIds), action.Name),
            BindingGroup = [.. action.Value.EnumerateArray().Select(keys => new InputBindingGroup { Bindings = [.. keys.GetString()!.Split(", ").Select(BindingText.Read)] })],
        })],
    };

    /// <summary>
    /// The name must match a public int constant exactly, upper and lower case included. A missing
    /// field or a constant of another type ends in the JsonException.
    /// </summary>
    static int NumberOf(Type names, string name) =>
        names.GetField(name, BindingFlags.Public | BindingFlags.Static)?.GetRawConstantValue() as int? ?? throw new JsonException($"{names.Name} has no {name}");
}
