namespace Game.Content.Environments;

/// <summary>The main story's environments: which template stands for which value.</summary>
public sealed class EnviromentSO : DataAsset
{
    [Items]
    public List<EnvData<EnvTYPE>> enviromentList = [];

    /// <summary>The first record of the value; a miss is a warning.</summary>
    public ContentRef<SceneObject>? GetPrefab(EnvTYPE type) => EnvData.Find(enviromentList, type, "No prefab found for ");
}

/// <summary>The environments of a story that has its own enumeration.</summary>
public abstract class GenericEnviromentSO<T> : DataAsset where T : struct, Enum
{
    [Items]
    public List<EnvData<T>> enviromentList = [];

    /// <inheritdoc cref="EnviromentSO.GetPrefab"/>
    public ContentRef<SceneObject>? GetPrefab(T type) => EnvData.Find(enviromentList, type, "[GenericEnviromentSO] No prefab found for: ");
}

public sealed class ArmyEnviromentSO : GenericEnviromentSO<ArmyEnvType>;

public sealed class LoveEnviromentSO : GenericEnviromentSO<LoveEnvType>;

public sealed class MainEnviromentSO : GenericEnviromentSO<MainEnvType>;

public sealed class PrisonEnviromentSO : GenericEnviromentSO<PrisonEnvType>;

public sealed class SavingRivirEnviromentSO : GenericEnviromentSO<SavingRivirEnvType>;

public sealed class EnvData<T> where T : struct, Enum
{
    public T envType;
    public ContentRef<SceneObject> prefabAddressableReference = new();
}

internal static class EnvData
{
    public static ContentRef<SceneObject>? Find<T>(List<EnvData<T>> records, T type, string miss) where T : struct, Enum
    {
        var found = records.Find(record => EqualityComparer<T>.Default.Equals(record.envType, type));
        if (found is null)
        {
            EngineLog.Warning(miss + type);
        }

        return found?.prefabAddressableReference;
    }
}
