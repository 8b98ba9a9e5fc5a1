namespace Grimsquad.Shop;

/// <summary>The products sold for money. Profiles and the publisher store these names.</summary>
public enum TransactionIDSuffix
{
    welcome_offers_d1,

    // Gems
    small_hc_1, medium_hc, large_hc, huge_hc, collosal_hc,

    // Special offers by size
    spe_off_s_d1, spe_off_m_d1, spe_off_l_d1, spe_off_xl_d1, spe_off_xxl_d1, spe_off_xxxl_d1,

    welcome_offer_big_d1, cheap_ofer, preregistration_rewards, subscription, live_offer_1_d1,
    welcome_offer_1_d1, welcome_offer_2_d1,
    welcome_offer_big_1_d1, welcome_offer_big_2_d1,
    welcome_offer_rick_d1, welcome_offer_rick_1_d1, welcome_offer_rick_2_d1,
    live_event_1_d1, live_event_2_d1,
    character_ling_d1, character_bill, character_rick, character_karen, character_vanessa, character_javier, character_santa,
    battle_pass, character_black_male, subscription_vip_m, welcome_offer_rick_special, welcome_offer_big_special,

    // Gear that is priced in money
    gear_minefield, gear_decoy, gear_stimpack, gear_orbital_strike, gear_freezing_grenade,
}
