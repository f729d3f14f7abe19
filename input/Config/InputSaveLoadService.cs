using DAraz;
using Orvex.AOT.ZDensepack;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Where bindings come from and go to: one file for everybody, and what each character has on this device.</summary>
public sealed class InputSaveLoadService
{
    public const string InputDataFilePath = "bin/input/inputdata";

    const string Key = "QJXInputConfigData";
    const LocalUserDataManager.LocalUserDataType Scope = LocalUserDataManager.LocalUserDataType.Character;

    InputConfiguration? defaultConfiguration_;

    public async VeltTask AsyncLoadDefault(ZCancelSource cancelSource) =>
        defaultConfiguration_ = await ZDensepack.DeserializeAsync<InputConfiguration>(InputDataFilePath, cancelSource.CreateToken(), CompressType.Brotli);

    public InputConfiguration LoadDefault() => defaultConfiguration_ ?? new();

    /// <summary>Null when the character has none. What cannot be read fails.</summary>
    public InputConfiguration? Load() =>
        LocalUserDataManager.GetBytes(Scope, Key) is { Length: > 0 } bytes ? ZDensepack.Deserialize<InputConfiguration>(bytes) : null;

    public void Save(InputConfiguration? config)
    {
        if (config == null)
            ZDebug.LogError("InputConfigData is null, cannot save.");
        else
            LocalUserDataManager.SetBytes(Scope, Key, ZDensepack.Serialize(config));
    }
}
