/*
 * Keeps the set of schemes that are on, and a map from each action to the schemes that bind it.
 * Init fills the map from the config and leaves all schemes off, so they have to be enabled after
 * it. Enabling and disabling touches only the set; IsActionCanUse brings both together anew at
 * each call.
 */
using DAraz;
using DAraz.Interface;

namespace Orvex.ZInput;

/// <summary>Which schemes are on, and which of them know an action.</summary>
public sealed class InputControlSchemeService(InputConfigService inputConfigService) : ILifecycle
{
    readonly HashSet<int> activeSchemeIds_ = [];
    readonly Dictionary<int, List<int>> actionMapSchemes_ = [];

    public event Action<int, bool>? SchemeEnableChanged;

    public void Init()
    {
        // Init may run again: without this, a scheme would be listed twice under its actions.
        ResetAllSchemes();
        var schemes = inputConfigService.GetAllSchemeIds().ToArray();
        if (schemes.Length == 0)
            ZDebug.LogError("No input control schemes found.");
        foreach (var scheme in schemes)
        {
            var actions = inputConfigService.GetInputActionIdsByScheme(scheme).ToArray();
            if (actions.Length == 0)
                ZDebug.LogError("No actions found for scheme ID: {0}", scheme);
            foreach (var action in actions)
            {
                if (!actionMapSchemes_.TryGetValue(action, out var known))
                    actionMapSchemes_.Add(action, known = []);
                known.Add(scheme);
            }
        }
    }

    public void UnInit() => ResetAllSchemes();

    public void EnableScheme(int schemeId, bool enable)
    {
        if (enable)
            ActivateScheme(schemeId);
        else
            DeactivateScheme(schemeId);
    }

    public void ActivateScheme(int schemeId)
    {
        // Add is true only for a scheme that was off, so enabling it twice raises the event once.
        if (activeSchemeIds_.Add(schemeId))
            SchemeEnableChanged?.Invoke(schemeId, true);
    }

    public void DeactivateScheme(int schemeId)
    {
        if (activeSchemeIds_.Remove(schemeId))
            SchemeEnableChanged?.Invoke(schemeId, false);
    }

    public bool IsSchemeActive(int schemeId) => activeSchemeIds_.Contains(schemeId);

    /// <summary>Some scheme that is on knows the action.</summary>
    public bool IsActionCanUse(int actionId)
    {
        // An action that no scheme binds is not in the map and cannot be used.
        if (actionMapSchemes_.TryGetValue(actionId, out var schemes))
            foreach (var scheme in schemes)
                if (IsSchemeActive(scheme))
                    return true;
        return false;
    }

    /// <summary>
    /// Raises no SchemeEnableChanged; whoever has to tell of each scheme going off calls
    /// DeactivateScheme.
    /// </summary>
    public void ResetAllSchemes()
    {
        activeSchemeIds_.Clear();
        actionMapSchemes_.Clear();
    }
}
