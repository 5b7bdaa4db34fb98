/*
 * Draws the registration fields for the car and for the captain's city, gender and address. Typed
 * text arrives in texts and goes back through onText, while chosen values arrive in form and go
 * back through methods of the cubit, so the section keeps no state of its own. The lookups form a
 * chain: the chosen car decides which models are loaded, and the chosen model decides the years
 * and colors. A retry of a model, year or color therefore starts from the parent that was chosen.
 */
import { AppFormValidator } from '../../../../core/forms/app-form-validator';
import type { TextKey } from '../../../../core/i18n/translate';
import { useLanguage, useText } from '../../../../core/i18n/use-text';
import { CustomDropdownField } from '../../../../core/widgets/custom-dropdown-field';
import { CustomTextFormField } from '../../../../core/widgets/custom-text-form-field';
import { cityName } from '../../domain/lookup-entities';
import { LookupField } from './lookup-field';
import type { RegistrationCubit } from './registration-cubit';
import type { RegistrationForm } from './registration-state';
import { type SectionProps, typedPassengers, typedPlate } from './text-fields';

/**
 * The first member of a pair is the value that the cubit gets, the second is the key of its label.
 * The TextKey type makes a misspelled key fail to compile.
 */
const SIZES: readonly [string, TextKey][] = [
  ['S', 'small_size'],
  ['M', 'medium_size'],
  ['L', 'large_size'],
  ['XL', 'xl_size'],
  ['XXL', 'xxl_size'],
];
/**
 * Value and key are spelled alike here, but they part ways: the value goes to selectGender and the
 * key to the translation.
 */
const GENDERS: readonly [string, TextKey][] = [
  ['male', 'male'],
  ['female', 'female'],
];

interface Props extends SectionProps {
  /**
   * Holds the lookups beside the ids chosen from them. An undefined id means that nothing has been
   * chosen yet.
   */
  form: RegistrationForm;
  cubit: RegistrationCubit;
}

/** The second step: the car, and where the captain is at home. */
export function VehicleSection({ texts, onText, form, cubit }: Props) {
  const t = useText();
  const language = useLanguage();
  // Labels are built while rendering because t follows the current language: ['S', 'small_size']
  // becomes the value 'S' with the text for small_size.
  const itemsOf = (list: readonly [string, TextKey][]) => list.map(([value, key]) => ({ value, label: t(key) }));
  const { selectedCarId, selectedCarModelId } = form;
  // Years and colors come from one call for the model, so both fields share this retry. Without a
  // chosen model there is nothing to load; comparing with undefined, and not testing for truth,
  // lets an id of 0 pass.
  const reloadModel = () => selectedCarModelId !== undefined && void cubit.loadModelRelatedData(selectedCarModelId);
  // Plate and passenger input goes through typedPlate and typedPassengers before it is stored, so
  // those fields show the converted text. Cities come as a plain list, so they are wrapped as a
  // loaded lookup without a retry, and an empty list counts as loaded too. The address spans both
  // columns of the grid.
  return (
    <div className="grid grid-cols-2 items-start gap-x-12 gap-y-16">
      <CustomTextFormField
        title={t('vehicle_code')}
        hintText={t('enter_vehicle_code')}
        value={texts.vehicleCode}
        onChanged={(vehicleCode) => onText({ vehicleCode })}
        validator={AppFormValidator.validateVehicleCode}
        action="next"
      />
      <CustomTextFormField
        title={t('plate_number')}
        hintText={t('plate_number_hint')}
        value={texts.plateNumber}
        onChanged={(text) => onText({ plateNumber: typedPlate(text) })}
        validator={AppFormValidator.validatePlateNumber}
        action="next"
        forceLtr
      />
      <CustomTextFormField
        title={t('passengers_number')}
        hintText={t('enter_passengers_count')}
        value={texts.passengers}
        onChanged={(text) => onText({ passengers: typedPassengers(text) })}
        validator={AppFormValidator.validatePassengersNumber}
        keyboard="numeric"
        action="next"
        helperText={t('passengers_max_45')}
        showHelperIcon
      />
      <CustomDropdownField
        label={t('car_size')}
        hint={t('size')}
        items={itemsOf(SIZES)}
        value={form.selectedCarSize}
        onChanged={cubit.selectCarSize}
        validator={(size) => (size ? undefined : t('required'))}
      />
      <LookupField
        label={t('select_car')}
        hint={t('select_car')}
        lookup={form.cars}
        itemOf={({ id, brand }) => ({ value: id, label: brand ?? t('unknown_brand') })}
        value={selectedCarId}
        onChanged={(id) => void cubit.selectCar(id)}
        onRetry={() => void cubit.loadInitialData()}
      />
      <LookupField
        label={t('car_model')}
        hint={t('model')}
        lookup={form.carModels}
        itemOf={({ id, modelName }) => ({ value: id, label: modelName })}
        value={selectedCarModelId}
        onChanged={(id) => void cubit.selectCarModel(id)}
        onRetry={() => selectedCarId !== undefined && void cubit.loadCarRelatedData(selectedCarId)}
      />
      <LookupField
        label={t('year')}
        hint={t('year')}
        lookup={form.manufactureYears}
        itemOf={({ id, manufactureYear }) => ({ value: id, label: manufactureYear })}
        value={form.selectedManufactureYearId}
        onChanged={cubit.selectManufactureYear}
        onRetry={reloadModel}
      />
      <LookupField
        label={t('car_color')}
        hint={t('select_color')}
        lookup={form.colorCarModels}
        itemOf={({ id, colorName }) => ({ value: id, label: colorName })}
        value={form.selectedColorCarModelId}
        onChanged={cubit.selectColorCarModel}
        onRetry={reloadModel}
      />
      <LookupField
        label={t('city')}
        hint={t('select_city')}
        lookup={{ status: 'loaded', items: form.cities }}
        itemOf={(city) => ({ value: city.id, label: cityName(city, language) })}
        value={form.selectedCityId}
        onChanged={cubit.selectCity}
        required="please_select_city"
      />
      <CustomDropdownField
        label={t('gender')}
        hint={t('select_gender')}
        items={itemsOf(GENDERS)}
        value={form.selectedGender}
        onChanged={cubit.selectGender}
        validator={AppFormValidator.validateGender}
      />
      <div className="col-span-2">
        <CustomTextFormField
          title={t('address')}
          hintText={t('enter_your_address')}
          value={texts.address}
          onChanged={(address) => onText({ address })}
          validator={AppFormValidator.validateAddress}
          autoComplete="street-address"
          action="done"
        />
      </div>
    </div>
  );
}
