/*
 * Measures the memory once, compares it with a minimum in megabytes, and raises
 * OnInsufficientMemory if it falls short. Listeners must be attached before the check, since the
 * result isn't announced again; IsRequirementsMet keeps it.
 */
namespace Grimsquad.Core;

/// <summary>Compares the device's memory with the game's requirements, once a run.</summary>
public sealed class DeviceMemoryVerification : Component
{
    /// <summary>In megabytes. It replaces the caller's value if <see cref="forceMemoryRequirements"/> is set.</summary>
    public int minimumMemoryRequirements;

    [ExternalOnly] public bool forceMemoryRequirements;
    public int currentDeviceMemorySize;
    public Action? OnInsufficientMemory;

    private bool isRequirementCalculate;

    public static DeviceMemoryVerification? Instance => Scenes.Find<DeviceMemoryVerification>();

    /// <summary>
    /// The shift by 20 bits turns bytes into megabytes before the cast, so the number fits an int:
    /// 8,589,934,592 gives 8192.
    /// </summary>
    public static int deviceMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public bool IsRequirementsMet { get; private set; }

    public void CheckMemoryRequirementsForUserDevice(int minimum)
    {
        if (isRequirementCalculate)
            return;
        isRequirementCalculate = true;
        currentDeviceMemorySize = deviceMegabytes;
        CalculateRequirements(minimum);
    }

    /// <summary>
    /// Compares with the size already stored, so CheckMemoryRequirementsForUserDevice sets that
    /// first. Exactly the minimum is enough.
    /// </summary>
    public void CalculateRequirements(int minimum)
    {
        if (!forceMemoryRequirements)
            minimumMemoryRequirements = minimum;
        IsRequirementsMet = currentDeviceMemorySize >= minimumMemoryRequirements;
        if (!IsRequirementsMet)
            OnInsufficientMemory?.Invoke();
    }

    public void CloseApplication()
    {
        isRequirementCalculate = false;
        World.Quit();
    }
}
