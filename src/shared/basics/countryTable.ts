/** Every country as code, name, language, currency and time zone. */
export const COUNTRY_TABLE = `
AD|Andorra|ca|EUR|Europe/Andorra
AE|United Arab Emirates|ar|AED|Asia/Dubai
AF|Afghanistan|fa|AFN|Asia/Kabul
AG|Antigua and Barbuda|en|XCD|America/Antigua
AI|Anguilla|en|XCD|America/Anguilla
AL|Albania|sq|ALL|Europe/Tirane
AM|Armenia|hy|AMD|Asia/Yerevan
AO|Angola|pt|AOA|Africa/Luanda
AR|Argentina|es-AR|ARS|America/Argentina/Buenos_Aires
AS|American Samoa|en|USD|Pacific/Pago_Pago
AT|Austria|de|EUR|Europe/Vienna
AU|Australia|en-AU|AUD|Australia/Sydney
AW|Aruba|nl|AWG|America/Aruba
AX|Åland Islands|sv|EUR|Europe/Mariehamn
AZ|Azerbaijan|az|AZN|Asia/Baku
BA|Bosnia and Herzegovina|bs|BAM|Europe/Sarajevo
BB|Barbados|en|BBD|America/Barbados
BD|Bangladesh|bn|BDT|Asia/Dhaka
BE|Belgium|nl|EUR|Europe/Brussels
BF|Burkina Faso|fr|XOF|Africa/Ouagadougou
BG|Bulgaria|bg|EUR|Europe/Sofia
BH|Bahrain|ar|BHD|Asia/Bahrain
BI|Burundi|fr|BIF|Africa/Bujumbura
BJ|Benin|fr|XOF|Africa/Porto-Novo
BL|Saint Barthélemy|fr|EUR|America/St_Barthelemy
BM|Bermuda|en|BMD|Atlantic/Bermuda
BN|Brunei|ms|BND|Asia/Brunei
BO|Bolivia|es|BOB|America/La_Paz
BQ|Caribbean Netherlands|nl|USD|America/Kralendijk
BR|Brazil|pt-BR|BRL|America/Sao_Paulo
BS|Bahamas|en|BSD|America/Nassau
BT|Bhutan|dz|BTN|Asia/Thimphu
BW|Botswana|en|BWP|Africa/Gaborone
BY|Belarus|be|BYN|Europe/Minsk
BZ|Belize|en|BZD|America/Belize
CA|Canada|en-CA|CAD|America/Toronto
CC|Cocos (Keeling) Islands|en|AUD|Indian/Cocos
CD|Congo (Kinshasa)|fr|CDF|Africa/Kinshasa
CF|Central African Republic|fr|XAF|Africa/Bangui
CG|Congo (Brazzaville)|fr|XAF|Africa/Brazzaville
CH|Switzerland|de|CHF|Europe/Zurich
CI|Côte d’Ivoire|fr|XOF|Africa/Abidjan
CK|Cook Islands|en|NZD|Pacific/Rarotonga
CL|Chile|es-CL|CLP|America/Santiago
CM|Cameroon|fr|XAF|Africa/Douala
CN|China|zh-CN|CNY|Asia/Shanghai
CO|Colombia|es-CO|COP|America/Bogota
CR|Costa Rica|es|CRC|America/Costa_Rica
CU|Cuba|es|CUP|America/Havana
CV|Cabo Verde|pt|CVE|Atlantic/Cape_Verde
CW|Curaçao|nl|ANG|America/Curacao
CX|Christmas Island|en|AUD|Indian/Christmas
CY|Cyprus|el|EUR|Asia/Nicosia
CZ|Czechia|cs|CZK|Europe/Prague
DE|Germany|de|EUR|Europe/Berlin
DJ|Djibouti|fr|DJF|Africa/Djibouti
DK|Denmark|da|DKK|Europe/Copenhagen
DM|Dominica|en|XCD|America/Dominica
DO|Dominican Republic|es|DOP|America/Santo_Domingo
DZ|Algeria|ar|DZD|Africa/Algiers
EC|Ecuador|es|USD|America/Guayaquil
EE|Estonia|et|EUR|Europe/Tallinn
EG|Egypt|ar|EGP|Africa/Cairo
EH|Western Sahara|ar|MAD|Africa/El_Aaiun
ER|Eritrea|ti|ERN|Africa/Asmara
ES|Spain|es|EUR|Europe/Madrid
ET|Ethiopia|am|ETB|Africa/Addis_Ababa
FI|Finland|fi|EUR|Europe/Helsinki
FJ|Fiji|en|FJD|Pacific/Fiji
FK|Falkland Islands|en|FKP|Atlantic/Stanley
FM|Micronesia|en|USD|Pacific/Pohnpei
FO|Faroe Islands|fo|DKK|Atlantic/Faroe
FR|France|fr|EUR|Europe/Paris
GA|Gabon|fr|XAF|Africa/Libreville
GB|United Kingdom|en-GB|GBP|Europe/London
GD|Grenada|en|XCD|America/Grenada
GE|Georgia|ka|GEL|Asia/Tbilisi
GF|French Guiana|fr|EUR|America/Cayenne
GG|Guernsey|en|GBP|Europe/Guernsey
GH|Ghana|en|GHS|Africa/Accra
GI|Gibraltar|en|GIP|Europe/Gibraltar
GL|Greenland|kl|DKK|America/Nuuk
GM|Gambia|en|GMD|Africa/Banjul
GN|Guinea|fr|GNF|Africa/Conakry
GP|Guadeloupe|fr|EUR|America/Guadeloupe
GQ|Equatorial Guinea|es|XAF|Africa/Malabo
GR|Greece|el|EUR|Europe/Athens
GS|South Georgia|en|GBP|Atlantic/South_Georgia
GT|Guatemala|es|GTQ|America/Guatemala
GU|Guam|en|USD|Pacific/Guam
GW|Guinea-Bissau|pt|XOF|Africa/Bissau
GY|Guyana|en|GYD|America/Guyana
HK|Hong Kong|zh-HK|HKD|Asia/Hong_Kong
HN|Honduras|es|HNL|America/Tegucigalpa
HR|Croatia|hr|EUR|Europe/Zagreb
HT|Haiti|fr|HTG|America/Port-au-Prince
HU|Hungary|hu|HUF|Europe/Budapest
ID|Indonesia|id|IDR|Asia/Jakarta
IE|Ireland|en-IE|EUR|Europe/Dublin
IL|Israel|he|ILS|Asia/Jerusalem
IM|Isle of Man|en|GBP|Europe/Isle_of_Man
IN|India|hi|INR|Asia/Kolkata
IO|British Indian Ocean Territory|en|USD|Indian/Chagos
IQ|Iraq|ar|IQD|Asia/Baghdad
IR|Iran|fa|IRR|Asia/Tehran
IS|Iceland|is|ISK|Atlantic/Reykjavik
IT|Italy|it|EUR|Europe/Rome
JE|Jersey|en|GBP|Europe/Jersey
JM|Jamaica|en|JMD|America/Jamaica
JO|Jordan|ar|JOD|Asia/Amman
JP|Japan|ja|JPY|Asia/Tokyo
KE|Kenya|sw|KES|Africa/Nairobi
KG|Kyrgyzstan|ky|KGS|Asia/Bishkek
KH|Cambodia|km|KHR|Asia/Phnom_Penh
KI|Kiribati|en|AUD|Pacific/Tarawa
KM|Comoros|ar|KMF|Indian/Comoro
KN|Saint Kitts and Nevis|en|XCD|America/St_Kitts
KP|North Korea|ko|KPW|Asia/Pyongyang
KR|South Korea|ko|KRW|Asia/Seoul
KW|Kuwait|ar|KWD|Asia/Kuwait
KY|Cayman Islands|en|KYD|America/Cayman
KZ|Kazakhstan|kk|KZT|Asia/Almaty
LA|Laos|lo|LAK|Asia/Vientiane
LB|Lebanon|ar|LBP|Asia/Beirut
LC|Saint Lucia|en|XCD|America/St_Lucia
LI|Liechtenstein|de|CHF|Europe/Vaduz
LK|Sri Lanka|si|LKR|Asia/Colombo
LR|Liberia|en|LRD|Africa/Monrovia
LS|Lesotho|en|LSL|Africa/Maseru
LT|Lithuania|lt|EUR|Europe/Vilnius
LU|Luxembourg|fr|EUR|Europe/Luxembourg
LV|Latvia|lv|EUR|Europe/Riga
LY|Libya|ar|LYD|Africa/Tripoli
MA|Morocco|ar|MAD|Africa/Casablanca
MC|Monaco|fr|EUR|Europe/Monaco
MD|Moldova|ro|MDL|Europe/Chisinau
ME|Montenegro|sr|EUR|Europe/Podgorica
MF|Saint Martin|fr|EUR|America/Marigot
MG|Madagascar|fr|MGA|Indian/Antananarivo
MH|Marshall Islands|en|USD|Pacific/Majuro
MK|North Macedonia|mk|MKD|Europe/Skopje
ML|Mali|fr|XOF|Africa/Bamako
MM|Myanmar|my|MMK|Asia/Yangon
MN|Mongolia|mn|MNT|Asia/Ulaanbaatar
MO|Macao|zh-MO|MOP|Asia/Macau
MP|Northern Mariana Islands|en|USD|Pacific/Saipan
MQ|Martinique|fr|EUR|America/Martinique
MR|Mauritania|ar|MRU|Africa/Nouakchott
MS|Montserrat|en|XCD|America/Montserrat
MT|Malta|mt|EUR|Europe/Malta
MU|Mauritius|en|MUR|Indian/Mauritius
MV|Maldives|dv|MVR|Indian/Maldives
MW|Malawi|en|MWK|Africa/Blantyre
MX|Mexico|es-MX|MXN|America/Mexico_City
MY|Malaysia|ms|MYR|Asia/Kuala_Lumpur
MZ|Mozambique|pt|MZN|Africa/Maputo
NA|Namibia|en|NAD|Africa/Windhoek
NC|New Caledonia|fr|XPF|Pacific/Noumea
NE|Niger|fr|XOF|Africa/Niamey
NF|Norfolk Island|en|AUD|Pacific/Norfolk
NG|Nigeria|en|NGN|Africa/Lagos
NI|Nicaragua|es|NIO|America/Managua
NL|Netherlands|nl|EUR|Europe/Amsterdam
NO|Norway|nb|NOK|Europe/Oslo
NP|Nepal|ne|NPR|Asia/Kathmandu
NR|Nauru|en|AUD|Pacific/Nauru
NU|Niue|en|NZD|Pacific/Niue
NZ|New Zealand|en-NZ|NZD|Pacific/Auckland
OM|Oman|ar|OMR|Asia/Muscat
PA|Panama|es|PAB|America/Panama
PE|Peru|es-PE|PEN|America/Lima
PF|French Polynesia|fr|XPF|Pacific/Tahiti
PG|Papua New Guinea|en|PGK|Pacific/Port_Moresby
PH|Philippines|en|PHP|Asia/Manila
PK|Pakistan|ur|PKR|Asia/Karachi
PL|Poland|pl|PLN|Europe/Warsaw
PM|Saint Pierre and Miquelon|fr|EUR|America/Miquelon
PN|Pitcairn|en|NZD|Pacific/Pitcairn
PR|Puerto Rico|es-PR|USD|America/Puerto_Rico
PS|Palestine|ar|ILS|Asia/Hebron
PT|Portugal|pt|EUR|Europe/Lisbon
PW|Palau|en|USD|Pacific/Palau
PY|Paraguay|es|PYG|America/Asuncion
QA|Qatar|ar|QAR|Asia/Qatar
RE|Réunion|fr|EUR|Indian/Reunion
RO|Romania|ro|RON|Europe/Bucharest
RS|Serbia|sr|RSD|Europe/Belgrade
RU|Russia|ru|RUB|Europe/Moscow
RW|Rwanda|rw|RWF|Africa/Kigali
SA|Saudi Arabia|ar|SAR|Asia/Riyadh
SB|Solomon Islands|en|SBD|Pacific/Guadalcanal
SC|Seychelles|en|SCR|Indian/Mahe
SD|Sudan|ar|SDG|Africa/Khartoum
SE|Sweden|sv|SEK|Europe/Stockholm
SG|Singapore|en|SGD|Asia/Singapore
SH|Saint Helena|en|SHP|Atlantic/St_Helena
SI|Slovenia|sl|EUR|Europe/Ljubljana
SJ|Svalbard and Jan Mayen|nb|NOK|Arctic/Longyearbyen
SK|Slovakia|sk|EUR|Europe/Bratislava
SL|Sierra Leone|en|SLE|Africa/Freetown
SM|San Marino|it|EUR|Europe/San_Marino
SN|Senegal|fr|XOF|Africa/Dakar
SO|Somalia|so|SOS|Africa/Mogadishu
SR|Suriname|nl|SRD|America/Paramaribo
SS|South Sudan|en|SSP|Africa/Juba
ST|São Tomé and Príncipe|pt|STN|Africa/Sao_Tome
SV|El Salvador|es|USD|America/El_Salvador
SX|Sint Maarten|nl|ANG|America/Lower_Princes
SY|Syria|ar|SYP|Asia/Damascus
SZ|Eswatini|en|SZL|Africa/Mbabane
TC|Turks and Caicos Islands|en|USD|America/Grand_Turk
TD|Chad|fr|XAF|Africa/Ndjamena
TG|Togo|fr|XOF|Africa/Lome
TH|Thailand|th|THB|Asia/Bangkok
TJ|Tajikistan|tg|TJS|Asia/Dushanbe
TK|Tokelau|en|NZD|Pacific/Fakaofo
TL|Timor-Leste|pt|USD|Asia/Dili
TM|Turkmenistan|tk|TMT|Asia/Ashgabat
TN|Tunisia|ar|TND|Africa/Tunis
TO|Tonga|en|TOP|Pacific/Tongatapu
TR|Türkiye|tr|TRY|Europe/Istanbul
TT|Trinidad and Tobago|en|TTD|America/Port_of_Spain
TV|Tuvalu|en|AUD|Pacific/Funafuti
TW|Taiwan|zh-TW|TWD|Asia/Taipei
TZ|Tanzania|sw|TZS|Africa/Dar_es_Salaam
UA|Ukraine|uk|UAH|Europe/Kyiv
UG|Uganda|en|UGX|Africa/Kampala
UM|U.S. Outlying Islands|en|USD|Pacific/Wake
US|United States|en-US|USD|America/New_York
UY|Uruguay|es-UY|UYU|America/Montevideo
UZ|Uzbekistan|uz|UZS|Asia/Tashkent
VA|Vatican City|it|EUR|Europe/Vatican
VC|Saint Vincent and the Grenadines|en|XCD|America/St_Vincent
VE|Venezuela|es|VES|America/Caracas
VG|British Virgin Islands|en|USD|America/Tortola
VI|U.S. Virgin Islands|en|USD|America/St_Thomas
VN|Vietnam|vi|VND|Asia/Ho_Chi_Minh
VU|Vanuatu|en|VUV|Pacific/Efate
WF|Wallis and Futuna|fr|XPF|Pacific/Wallis
WS|Samoa|en|WST|Pacific/Apia
YE|Yemen|ar|YER|Asia/Aden
YT|Mayotte|fr|EUR|Indian/Mayotte
ZA|South Africa|en-ZA|ZAR|Africa/Johannesburg
ZM|Zambia|en|ZMW|Africa/Lusaka
ZW|Zimbabwe|en|ZWG|Africa/Harare
`;
