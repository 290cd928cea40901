/*
 * Names the places that each side story can spawn, one enumeration per story, for use as the type
 * argument of GenericEnviromentManager. The manager looks up a place's folder by the text of its
 * value, ignoring case, so these identifiers must match the names of the scene's child objects,
 * odd spellings included. No value has an explicit number: they count from 0 in the order written,
 * so inserting or moving one renumbers those after it.
 */
namespace Game.Content.Environments;

/// <summary>The first values of <see cref="EnvTYPE"/>, for side stories that play in the main story's places.</summary>
public enum MainEnvType
{
    Hero_Interior,
    Hospital_Exterior,
    Hospital_Interior,
    Warehouse_Exterior,
    Warehouse_Interior,
    NICU_Ward,
    Bar,
    Shipping_Dock_Setup,
    Customer_Room,
    Pawnshop,
    Mansion,
    Highway_Patch_Straight,
    Highway_Patch_Straight2,
    CheckPost_Patch,
    BankRob_SequenceEnvironment,
    Dock_Delivery_Env,
    Near_Buildings_Patch_Variant_Ally1,
    Bar_Exterior,
    Parking,
    Garage_Int,
    Near_Buildings_Patch_Variant_Ally2,
    Study_Room,
    Low_Rise_House,
    RivirHouse,
    Cust_Delivery,
    Hospital_Corridor,
    Hospital_Ruined,
    Ruined_NICU_Ward,
    Near_Building_Cross_Variant,
    /// <summary>
    /// The leading underscore is needed because an identifier can't start with a digit, and it is
    /// part of the name that the child must have.
    /// </summary>
    _2D_City,
    Prison_Exterior,
    Prison_Common_area,
    Prison_Cell_Interior,
    Motel,
    Warehouse_Corridor,
    Minigame_City,
    Warehouse_Corridor_2,
    Basement_Appartmet,
    Rivir_Mansion_Ext,
    Rivir_Mansion_Intr,
    Rivir_Mansion_Intr2,
    Rivir_Kitchen_MN,
    Security_Cabin,
    Highrise_City,
    Razor_Vanue,
    Razor_Office,
    Razor_Mansion,
    Straight_City,
    Razor_Mansion_Room,
    Safehouse,
    Hospital,
}

/// <summary>The places of the army story.</summary>
public enum ArmyEnvType
{
    Jack_House,
    Fort_Bragg,
    Bagram_Airfield,
    FOB_Phoenix,
    Humvee_Convoy,
    Zhari_Village,
    FOB_Viper,
    Karam_Ridge,
    AS_Jack_Home,
    FOB_Phoenix_Mesh,
    Mountain_Roads,
    Perimeter_Outside,
    Nazari_Base,
    FOB_Viper_Mesh,
    Tariq_House,
}

/// <summary>The places of the prison story.</summary>
public enum PrisonEnvType
{
    PS_Prison_Ext,
    Prison_Cell_Single,
    Prison_Clinic,
    Prison_Shower,
    Prison_Interior,
    Prison_Basment,
    Outer_Room,
    Prison_Cafetarea,
}

/// <summary>The places of the rescue story.</summary>
public enum SavingRivirEnvType
{
    Jack_Mansion_Ext,
    Jack_Mansion_Room,
    ConferanceRoom,
    /// <summary>
    /// Shares its name with a value of MainEnvType but not its number: it is 3 here and 45 there,
    /// so convert between the two by name.
    /// </summary>
    Razor_Office,
    Highrise_City,
    Woods_Road,
    Williams_Office,
    highway_Patch_Straight,
    highway_Patch_Straight2,
    Safehouse,
    Straight_City,
    Hawkins_HQ_Ext,
    Hawkins_HQ_Ground_FLoor,
    Archive_Vault,
    Hawkins_HQ_First_FLoor,
    Hawkins_HQ_Second_FLoor,
    Rivir_Office,
    City,
    Loading_Bay,
    ContainerYard,
    Clinic_Room,
    Freight_Yard,
    Hawkins_Compound,
    Cold_Storage_terminal,
    Parking_garage,
}

/// <summary>The love story has no places of its own yet.</summary>
public enum LoveEnvType;
